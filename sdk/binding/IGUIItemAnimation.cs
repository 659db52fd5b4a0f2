namespace Vantor.SDK;

/// <summary>A component of a list entry that plays an animation before the entry is removed.</summary>
public interface IGUIItemAnimation
{
    /// <summary>Returns the animation to play before the entry is removed, or null.</summary>
    IEnumerator GetHideAnimation();
}
