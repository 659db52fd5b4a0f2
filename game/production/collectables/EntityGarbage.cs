namespace Vantor.Game;

/// <summary>An obstacle that goes after one or several strokes of a tool, and gives the same drops for each.</summary>
public class EntityGarbage : EntityCollectable
{
    [Stored, Description("a stroke uses the tool up")]
    bool useItem = true;

    [Stored, Id(typeof(ItemDatabase)), Description("the tool; left out, none is needed")]
    int itemRequired;

    [Stored, Description("how many of the tool a stroke takes")]
    double itemCount = 1;

    [Stored, Description("how many strokes it takes")]
    byte livesMax = 1;

    [Description("what each stroke gives")]
    public ItemLight[] DroppedItems = [];

    /// <summary>Raised when garbage is destroyed, unless the whole store is being cleared.</summary>
    public static event Action<EntityGarbage> OnRemoved;

    public override Item Price => itemRequired < 1 ? null : new Item(itemRequired, itemCount);
    public override int ItemRequiredID => itemRequired;
    public override double ItemCount => itemCount;
    public override Item[] Drop => ItemLight.AsItems(DroppedItems);
    public override byte LivesMax => livesMax;
    public override bool UseItem => useItem;

    public override void Init()
    {
        base.Init();
        map.IsDraggable = false;
    }

    public override void Destroy(bool isClearing = false, bool removeViewObject = true)
    {
        if (!isClearing && !IsDestroyed)
            OnRemoved?.Invoke(this);
        base.Destroy(isClearing, removeViewObject);
    }

    /// <summary>
    /// Of garbage that designers placed, only the lives are saved, and only once it has lost one. What an older version placed elsewhere must stay there.
    /// </summary>
    public override JsonObject Serialize() =>
        !IsDefault || (PlayerEntities.GetDefaultPosition(ID) is { } place && !Maths.Same(ViewObjectPosition, place)) ? base.Serialize()
            : Lives == LivesMax ? null : JSONData = new JsonObject { ["eId"] = ID, ["lv"] = Lives };

    public override void CollectLivesChange()
    {
        InstallDefaultAnimation();
        base.CollectLivesChange();
    }
}
