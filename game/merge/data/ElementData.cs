namespace Vantor.Game;

/// <summary>One kind of piece on a merge board: the item that it counts as, its behaviour and its prices.</summary>
[AssetHome("databases/merge-pieces")]
public class ElementData : DatabaseEntry<ElementDatabase, ElementData>, IEquatable<ElementData>
{
    [Stored, Description("the item that a piece of this kind counts as")] ItemData item;
    [Stored, Description("its behaviour; every piece in play is a clone of this")] IElement _elementTemplate = new SimpleMergeElement();
    [Stored, Description("the price of unlocking a locked piece")] Item enablePrice = new();
    [Stored, Description("the price of a bubble that holds it; without one it never appears in a bubble")] Item bubblePrice = new();
    [Stored] bool sellable;
    [Stored] Item sellPrice = new();
    [Stored, Description("a video opens its bubble too")] bool adUnlock;

    public ItemData Item => item;
    public IElement ElementTemplate => _elementTemplate;
    public Item EnablePrice => enablePrice;
    public Item BubblePrice => bubblePrice;
    public bool Sellable => sellable;
    public Item SellPrice => sellPrice;
    public bool AdUnlock => adUnlock;

    /// <summary>The picture of its item.</summary>
    public override Sprite Icon => item == null ? null : item.Icon;

    /// <summary>The picture on the board: the entry's own if it has one, or else that of its item.</summary>
    public Sprite EntryIcon => base.Icon != null ? base.Icon : Icon;

    /// <summary>Returns a new piece that is on no board yet.</summary>
    public IElement GetElementCopy() => _elementTemplate.Clone();

    /// <summary>Two entries are equal when they stand for the same item.</summary>
    public bool Equals(ElementData other) => other != null && item != null && item == other.item;

    public override void Init()
    {
        base.Init();
        (_elementTemplate as SimpleMergeElement)?.BecomeTemplateOf(this);
    }
}
