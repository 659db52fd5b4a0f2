namespace Vantor.SDK;

/// <summary>A plain amount for designer data, written like an <see cref="Item"/>.</summary>
public class ItemLight : IItem, IMadeFromText
{
    [Stored("item"), Id(typeof(ItemDatabase))] int _id = -1;
    [Stored] double count;

    Item _asItem;

    public ItemLight() { }

    public ItemLight(ItemData data, double count) => (Data, this.count) = (data, count);

    public int id
    {
        get => ItemDatabase.GetRedirectedIDGlobal(_id);
        set => _id = value;
    }

    public double Count
    {
        get => count;
        set => count = value;
    }

    public ItemData Data
    {
        get => Item.Get(id);
        set => _id = Item.IdOf(value);
    }

    public double Weight => ItemData.WeightGet(Data, count);

    /// <summary>Made on first use; it does not follow later changes of this value.</summary>
    public Item AsItem => _asItem ??= new Item(Data, count);

    public static implicit operator Item(ItemLight light) => light?.AsItem;

    public static Item[] AsItems(IList<ItemLight> items) => items.Select(static item => item.AsItem);

    public void CopyFrom(IItem source) => (Data, count) = (source.Data, source.Count);

    void IMadeFromText.MakeFromText(string text) => (_id, count) = ItemText.Read(text);
}
