namespace Vantor.SDK;

/// <summary>A component on an event or below it that shows something on some of its pages.</summary>
public interface IEventAppearance
{
    Event Owner { get; set; }

    void Init(Event owner);
    void DeInit(Event owner);
    bool IsVisible(EventPage page);
}
