namespace Vantor.SDK;

/// <summary>Something that is about one scene event.</summary>
public interface IHaveEvent
{
    /// <summary>The event, or null while it does not exist.</summary>
    Event Event { get; }
}
