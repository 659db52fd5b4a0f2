namespace Vantor.SDK;

/// <summary>A video button for a <see cref="ButtonsBox"/>.</summary>
public class VideoRotatingButton : UIVideoButton, IRotatingButton
{
    public event Action OnTap;
    public event Action<SceneObject> OnRefreshed;

    public virtual bool IsReady() => AdsVantor.RewardVideoReady(actionId);

    /// <summary>A button that has nothing more to offer leaves its box.</summary>
    public override void Refresh()
    {
        base.Refresh();
        if (Mode == Modes.HasNotVideo && IsActiveAndEnabled)
            OnTap.Execute();
    }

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
