namespace Vantor.SDK;

/// <summary>Passes an event of an animation on to code.</summary>
public class AnimationEventPasser : SceneComponent
{
    [Description("the handlers are removed after the first event")]
    public bool singleUse;

    public event Action OnAnimationEvent;

    public void SendAnimationEvent()
    {
        OnAnimationEvent?.Invoke();
        if (singleUse)
            OnAnimationEvent = null;
    }
}
