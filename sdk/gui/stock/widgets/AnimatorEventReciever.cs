namespace Vantor.SDK;

/// <summary>Passes animation events on to code. A clip calls it with `events: { 0.3: MakeEvent landed }`.</summary>
public class AnimatorEventReciever : SceneComponent
{
    public event Action<string> onEvent;

    public void MakeEvent(string eventName) => onEvent?.Invoke(eventName);
}
