namespace Vantor.SDK;

/// <summary>Activates the event on its object or above it on a tap, when the active page asks for one or runs a parallel graph.</summary>
public class EventTap : SceneComponent, IClickable
{
    [Stored, Sound] string sound = "";

    void IClickable.OnTap()
    {
        var tapped = SceneObject.GetAbove<Event>();
        if (tapped == null || (tapped.Method != Event.ActivationMethod.Tap && !tapped.IsParallelGraph) || !tapped.CanBeActivated)
            return;
        Sound.Play(sound, Transform.Position);
        tapped.Activate(null);
    }
}
