namespace Vantor.SDK;

/// <summary>A component of a list entry that plays an animation before the entry is removed.</summary>
public interface IGUIItemAnimation
{
    /// <summary>Plays until the entry may go; null when there is nothing to play.</summary>
    IEnumerator GetHideAnimation();
}
