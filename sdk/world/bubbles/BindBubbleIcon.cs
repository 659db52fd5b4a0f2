/*
 * Collects sprites from the bound value at each render and fills a bubble group on the target node
 * with one bubble for each. If the value announces changes to its elements, the binding subscribes
 * to them and renders again. Disabling ends the subscription and removes the group.
 */
using System.Collections.Specialized;

namespace Vantor.SDK;

/// <summary>Shows a bound sprite, or a list of sprites, as a group of icon bubbles on a node.</summary>
public class BindBubbleIcon : BindLabel<object, BubbleNode, IBindingDataType>
{
    [Description("the Icon template when none is set")]
    public BubbleIcon BubblePrefab;
    [Description("an object shows only the group of bubbles with the highest priority")] public int Priority;

    BubbleGroup group;
    INotifyCollectionChanged followed;

    public void RemoveGroup()
    {
        Bubbles.Hide(group);
        group = null;
    }

    protected override void Render(bool isModified)
    {
        // Comes before the early return, so that an empty list is followed too and its first
        // element can bring up the bubbles.
        Follow(Value as INotifyCollectionChanged);
        // List elements that are not sprites enter as null and still count towards a bubble.
        var sprites = new List<Sprite>();
        if (Value is Sprite single && single != null)
            sprites.Add(single);
        else if (Value is IEnumerable list)
            foreach (var element in list)
                sprites.Add(element as Sprite);
        if (sprites.Count == 0)
        {
            RemoveGroup();
            return;
        }
        group = target.GroupAdd(this, Priority);
        var template = BubblePrefab != null ? BubblePrefab : Bubbles.GetPrefab<BubbleIcon>(BubbleType.Icon);
        // AddPrefab returns null without a template or on a destroyed group.
        foreach (var sprite in sprites)
            if (group.AddPrefab(template) is { } bubble)
                bubble.Set(sprite);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // Otherwise the collection would go on holding this binding and calling it while disabled.
        Follow(null);
        RemoveGroup();
    }

    /// <summary>A bound list announces changes of its elements only through the collection itself.</summary>
    void Follow(INotifyCollectionChanged collection)
    {
        // Unsubscribing first keeps a repeated render of the same collection from adding a second
        // handler.
        if (followed != null)
            followed.CollectionChanged -= ElementsChanged;
        followed = collection;
        if (followed != null)
            followed.CollectionChanged += ElementsChanged;
    }

    void ElementsChanged(object sender, NotifyCollectionChangedEventArgs change) => TryRender(true);
}
