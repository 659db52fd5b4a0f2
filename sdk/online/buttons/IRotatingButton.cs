namespace Vantor.SDK;

/// <summary>A button that takes turns with others in a <see cref="ButtonsBox"/>.</summary>
public interface IRotatingButton
{
    event Action OnTap;

    /// <summary>Raised with the button's object when it is ready to be shown.</summary>
    event Action<SceneObject> OnRefreshed;

    bool IsReady();
    void RefreshRotating();
}
