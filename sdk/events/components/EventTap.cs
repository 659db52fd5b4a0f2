namespace Vantor.SDK;

/// <summary>Activates the event on its object or above it when the player taps it and the active page asks for a tap.</summary>
public class EventTap : SceneComponent, IClickable
{
    void IClickable.OnTap()
    {
        var tapped = SceneObject.GetAbove<Event>();
        if (tapped != null && tapped.Method == Event.ActivationMethod.Tap)
            tapped.Activate(null);
    }
}
