namespace Vantor.SDK;

/// <summary>An effect that <see cref="DropAnimator"/> plays for a change of the inventory.</summary>
public interface IDropAnimation
{
    SceneObject SceneObject { get; }

    /// <summary>The rule that spawned it.</summary>
    DropAnimator.Settings Settings { get; set; }

    /// <summary>The count is negative for a loss. The end points and the counter may be null.</summary>
    void Play(ItemData item, double count, DisplayType type, Transform from, Transform to, ResourceIndicator indicator);
}
