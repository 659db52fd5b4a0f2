namespace Vantor.Game;

/// <summary>Names entity types as the sources of items that no recipe makes. A later component replaces the marks of an earlier one.</summary>
public class ShowMeSettings : SceneComponent
{
    static readonly Dictionary<int, List<EntityMark>> marks = [];
    static readonly List<EntityMark> nullList = [];
    static readonly List<EntityData> nullEntList = [];

    public ItemSetting[] settings = [];

    [Stored, Description("usable places that a mark names come first, areas of finds late, and of equal places the one that can soonest begin, not the nearest")]
    bool ranksPlaces;

    public static bool RanksPlaces { get; private set; }

    /// <summary>Callers must not change the list.</summary>
    public static List<EntityMark> GetMarks(int itemID) => marks.GetValueOrDefault(itemID, nullList);

    public static List<EntityMark> GetMarks(ItemData item) => item == null ? nullList : GetMarks(item.ID);

    public static List<EntityData> GetMarks(int itemID, ProducerType type) =>
        marks.TryGetValue(itemID, out var found) ? found.FindAll(mark => (mark.Mark & type) != 0).ConvertAll(mark => mark.Target) : nullEntList;

    public static List<EntityData> GetMarks(ItemData item, ProducerType type) => item == null ? nullEntList : GetMarks(item.ID, type);

    /// <summary>The id of the first item that is marked as coming from that type, or -1.</summary>
    public static int GetItemByEntity(EntityData type)
    {
        foreach (var (itemID, itemMarks) in marks)
            if (itemMarks.Exists(mark => mark.Target == type))
                return itemID;
        return -1;
    }

    protected override void WhenCreated()
    {
        RanksPlaces = ranksPlaces;
        marks.Clear();
        foreach (var setting in settings)
            marks.GetOrNew(setting.Item).Add(setting.Mark);
    }

    public class ItemSetting
    {
        public ItemData.Reference Item;
        public EntityMark Mark = new();
    }

    public class EntityMark
    {
        public EntityData.Reference target;

        [Description("the kinds of source as which the type counts")]
        public ProducerType Mark = ProducerType.Entity;

        public EntityData Target => target;
    }
}
