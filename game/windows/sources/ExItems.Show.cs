using System.Linq;

namespace Vantor.Game;

// Leading the player to a source.
public static partial class ExItems
{
    public static bool ShowProducerDefault(Item item, ProducerType filter = ProducerType.Everything) => item is not null && ShowProducerDefault(item.Data, filter);

    /// <summary>Shows the best source on the map, or else where to get one. Returns false after telling that there is none.</summary>
    public static bool ShowProducerDefault(ItemData item, ProducerType filter = ProducerType.Everything)
    {
        if (item != null && (ShowByProducer([.. GetProducers(item, filter), .. GetCollectables(item)], item) || ShowByShowMeSettings(item, filter) || ShowByShopBuy(item)
            || ShowByMerge(item) || ShowByClickers(item)))
            return true;
        ItemGuide.Tell("notFound".Localize());
        return false;
    }

    /// <summary>Closes the windows and shows one of the player's entities of that type in the next frame.</summary>
    public static void ShowProducerDefault(EntityData entry)
    {
        GUIManager.Instance.CloseAllWindows(false);
        Delay.Call(() => GameCamera.Instance.ShowObject(entry, entry));
    }

    /// <summary>
    /// Shows the producer with the lowest score. Of equal ones it is the nearest, or with <see cref="ShowMeSettings.RanksPlaces"/> the one that can
    /// soonest begin.
    /// </summary>
    /// <param name="item">What the player wants. If that has to wait, the player is told how long.</param>
    public static bool ShowByProducer(List<Producer> producers, ItemData item = null)
    {
        var focus = GameCamera.PointCamera();
        // What makes the item already comes before what has to be emptied first.
        float Wait(EntityBase entity) => !ShowMeSettings.RanksPlaces ? 0
            : entity != null && item != null && entity.GetData<ComponentJobQueueData>() is { } queue && queue.GetCurrentJob()?.AsItem == item ? 0.25f
            : SecondsTillUse(entity);
        var best = producers.MinBy(producer => (producer.InteractPrice, Wait(producer.Target as EntityBase), Vector3.DistanceSquared(producer.Position, focus)));
        if (best == null)
            return false;
        // An animal may stand hidden, and a tap on its yard does the same.
        ShowTarget(best.Target is EntityBase { Anchor: var place } ? place : best.Target);
        ItemGuide.ExplainPlace(item, best.Target as EntityBase);
        return true;
    }

    /// <summary>The seconds until an entity can begin another job. A product that has to be collected first counts as a moment.</summary>
    public static float SecondsTillUse(EntityBase entity) =>
        entity == null || entity.GetData<ComponentJobQueueData>() is not { IsFree: false } queue ? 0 : queue.IsFull ? queue.Timer : 0.5f;

    public static bool ShowByShowMeSettings(ItemData item, ProducerType filter)
    {
        if (ShowMeSettings.GetMarks(item, filter) is not [var type, ..])
            return false;
        RequestShop(type);
        return true;
    }

    public static bool ShowByShopBuy(ItemData item)
    {
        var type = GetProducerTypes(item).Find(static producer => producer.GetData<ComponentShopData>() is { ShopPacks.Length: > 0 });
        if (type != null)
            RequestShop(type);
        return type != null;
    }

    public static bool ShowByMerge(ItemData item)
    {
        var board = MergeContext.FindOwner(item);
        if (board != null)
            ShowTarget(board);
        return board != null;
    }

    /// <summary>Tells what the first group of finds that gives the item has to say, if anything.</summary>
    public static bool ShowByClickers(ItemData item)
    {
        var manager = ClickerManager.Instance;
        if (manager == null || manager.GetProducer(item.ID) is not [var first, ..]
            || manager.FindGroup<ClickerManager.ClickerGroup>(first).NotFoundMessage is not { Tag.Length: > 0 } message)
            return false;
        ItemGuide.Tell(message.Text);
        return true;
    }

    /// <summary>
    /// The player's nearest entity of a type that stands unfinished: a ruin, or what is under a tent. Null if there is none. Whoever sends the
    /// player to the shop asks this first.
    /// </summary>
    public static EntityBase FindUnfinished(EntityData type) => type == null ? null : GameCamera.Instance.FindNearest(PlayerEntities.Current.GetEntities(entity =>
        !entity.IsTemporary && entity.EntityData == type && !entity.isComplete));

    /// <summary>
    /// Leads the player to where a building comes from: to one that stands unfinished, or else to the shop. The shop stays closed for what
    /// cannot be bought, so in that case the player is shown the building that it needs, or told the level.
    /// </summary>
    public static void RequestShop(EntityData type)
    {
        var answer = type == null ? CanBuyResult.Success : type.Buyable().Type;
        if (FindUnfinished(type) is { } unfinished)
            ShowTarget(unfinished);
        else if (answer == CanBuyResult.Success)
            GUIController.ShowShop(type);
        else if (answer.HasFlag(CanBuyResult.FailNeedParent) && type.GetParent(Player.Current) is { } parent && parent != null)
            RequestShop(parent);
        else if (type.GetData<ComponentShopData>() is { } shop && shop.GetPackClosest() is { } next)
            ItemGuide.TellLevel(type, next.level);
        else
            ItemGuide.Tell("notFound".Localize());
    }

    static void ShowTarget(IPositionDefine target) => GameCamera.Instance.ShowObject(target, null, true, Vector3.Zero, true);
}
