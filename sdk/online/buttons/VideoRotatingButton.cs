namespace Vantor.SDK;

/// <summary>A video button for a <see cref="ButtonsBox"/>.</summary>
public class VideoRotatingButton : UIVideoButton, IRotatingButton
{
    public event Action OnTap;
    public event Action<SceneObject> OnRefreshed;

    public virtual bool IsReady() => AdsVantor.RewardVideoReady(actionId);

    /// <summary>Raises <see cref="OnRefreshed"/> and then drops its handlers.</summary>
    public virtual void RefreshRotating()
    {
        OnRefreshed.Execute(SceneObject);
        OnRefreshed = null;
        Refresh();
    }

    /// <summary>The template binds this to the button's click.</summary>
    public void OnTapInvoke() => OnTap.Execute();
}
