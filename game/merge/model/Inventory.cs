namespace Vantor.Game.MergeCollections;

/// <summary>The places beside the board where the player parks pieces. Parked pieces rest and do not count as owned.</summary>
public class Inventory : IMergeCollection
{
    [Stored, Description("the number of places")] UpgradeableValue size = new();
    [Stored, Description("what cannot be parked")] List<ElementData> blackList = [];
    [Stored, Description("what a new inventory holds")] ElementData[] presetElements = [];
    [Stored, Description("while the player has this boost, bonusSize counts")] EffectData bonusEffect;
    [Stored, Description("replaces size while bonusEffect is active")] UpgradeableValue bonusSize = new();

    readonly List<IElement> elements = [];
    readonly JsonArray unread = [];

    public event Action<IElement> OnElementAdded, OnElementRemoved;

    public int Count => elements.Count;
    public MergeContext ParentContext { get; private set; }
    public bool BonusIsActive => bonusEffect != null && bonusEffect.IsActive;
    public UpgradeableValue Size => BonusIsActive ? bonusSize : size;
    public bool IsFull => Size.Value <= Count;

    public void Initialization(MergeContext context)
    {
        ParentContext = context;
        Clear();
        foreach (var preset in presetElements)
            Add(preset.GetElementCopy());
    }

    public void Add(IElement item)
    {
        if (!CanAdd(item))
            return;
        elements.Add(item);
        OnElementAdded?.Invoke(item);
    }

    public void AddFromPoint(IElement item, IElement parent) => Add(item);

    /// <summary>Raises no events.</summary>
    public void Clear() => elements.Clear();

    public bool Contains(IElement item) => elements.Contains(item);

    public bool Contains(ElementData data) => elements.Exists(element => element.Data == data);

    public bool CanAdd(IElement element) => !IsFull && !blackList.Contains(element.Data);

    /// <summary>Raises the event even when the piece was not there.</summary>
    public bool Remove(IElement item)
    {
        var isRemoved = elements.Remove(item);
        OnElementRemoved?.Invoke(item);
        return isRemoved;
    }

    /// <summary>Removes the first piece of a kind. The event carries the kind's template, and is raised even when there was no such piece.</summary>
    public bool Remove(ElementData data)
    {
        var isRemoved = elements.Remove(elements.Find(element => element.Data.Equals(data)));
        OnElementRemoved?.Invoke(data.ElementTemplate);
        return isRemoved;
    }

    /// <summary>Buys one more level of places.</summary>
    public void TryUpgrade()
    {
        var active = Size;
        if (active.CanUpgrade)
            active.TryUpgrade(null, () => size.Level = bonusSize.Level = active.Level, null, false);
    }

    public JsonObject Serialize() => new() { ["ie"] = SerializeTools.WriteList(elements, unread), ["s"] = size.Serialize() };

    public void Deserialize(JsonObject data)
    {
        Clear();
        elements.AddRange(SerializeTools.ReadList(data.Get<JsonArray>("ie"), unread));
        size.Deserialize(data.Get<JsonObject>("s"));
        bonusSize.Level = size.Level;
    }

    public IEnumerator<IElement> GetEnumerator() => elements.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
