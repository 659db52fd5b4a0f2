namespace Vantor.SDK;

/// <summary>Adds the <see cref="ResourceIndicator"/> on its object to the links of <see cref="DropAnimator"/>, so that the item flies to it.</summary>
public class ItemIndicatorLink : SceneComponent
{
    [Stored, Id(typeof(ItemDatabase))] int item = -1;

    public DropAnimator.IndicatorLink ToLink() => new() { ItemID = item, Indicator = SceneObject.Get<ResourceIndicator>() };
}
