namespace Vantor.Game;

/// <summary>Exchanges a set of items for a lootbox as soon as the player owns all of them.</summary>
public class CCPayItemForLootbox : CustomComponent
{
    [Stored, Description("a changed item is looked for in this order, and only its first exchange is tried")]
    LootboxRequest[] settings = [];

    [Stored, Description("how the removal of the items is shown")]
    DisplayType removeMethod = DisplayType.Hidden;

    // An exchange changes the inventory itself. The requests that those changes touch wait here until it has ended.
    readonly Queue<LootboxRequest> waiting = [];
    bool exchanging;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        PlayerItems.OnAddOrRemoveItems += Check;
    }

    public override void DeInit()
    {
        base.DeInit();
        PlayerItems.OnAddOrRemoveItems -= Check;
    }

    public void Check(int itemId, double count)
    {
        if (!Player.Current.IsLoaded || Array.Find(settings, request => request.Mentions(itemId)) is not { } request)
            return;
        waiting.Enqueue(request);
        if (exchanging)
            return;
        exchanging = true;
        try
        {
            while (waiting.TryDequeue(out var next))
                Exchange(next);
        }
        finally
        {
            exchanging = false;
        }
    }

    public static bool OpenLootbox(int lootboxId, bool forcedOpen) => new LootboxBuilder(lootboxId).SetOpenInQueue(!forcedOpen).TryOpen();

    // A known lootbox always opens, because its reward is added without a capacity check.
    void Exchange(LootboxRequest request)
    {
        if (LootboxData.GetLootboxRecord(request.Lootbox) != null && PlayerItems.Current.RemoveItems(request.Items, null, removeMethod))
            OpenLootbox(request.Lootbox, request.ForcedOpen);
    }

    public class LootboxRequest
    {
        [Stored] Item[] items = [];
        [Stored, Lootbox] int lootbox = -1;

        [Stored, Description("the lootbox is shown at once instead of waiting until other windows have closed")]
        bool forcedOpen;

        public List<Item> Items => [.. items];
        public int Lootbox => lootbox;
        public bool ForcedOpen => forcedOpen;

        internal bool Mentions(int itemId) => Array.Exists(items, item => item.id == itemId);
    }
}
