using System.Linq;

namespace Vantor.Game;

// Leading the player to a source.
public static partial class ExItems
{
    public static bool ShowProducerDefault(Item item, ProducerType filter = ProducerType.Everything) => item is not null && ShowProducerDefault(item.Data, filter);

    /// <summary>Shows the best source on the map, or else where to get one. Returns false after telling that there is none.</summary>
    public static bool ShowProducerDefault(ItemData item, ProducerType filter = ProducerType.Everything)
    {
        if (item != null && (ShowByProducer([.. GetProducers(item, filter), .. GetCollectables(item)])
            || ShowByShowMeSettings(item, filter) || ShowByShopBuy(item) || ShowByMerge(item) || ShowByClickers(item)))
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

    /// <summary>Shows the producer with the lowest score: of equal ones one that is free, and of these the nearest.</summary>
    public static bool ShowByProducer(List<Producer> producers)
    {
        var focus = GameCamera.PointCamera();
        static bool IsInUse(Producer producer) => producer.Target is EntityBase entity && entity.GetData<ComponentJobQueueData>() is { IsFree: false };
        var best = producers.MinBy(producer => (producer.InteractPrice, IsInUse(producer), Vector3.DistanceSquared(producer.Position, focus)));
        if (best != null)
            ShowTarget(best.Target);
        return best != null;
    }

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
    /// The player's entity of a type that stands unfinished: a ruin, or what is under a tent. Null if there is none. Whoever sends the player
    /// to the shop asks this first.
    /// </summary>
    public static EntityBase FindUnfinished(EntityData type) => type == null ? null : PlayerEntities.Current.GetEntity(entity =>
        !entity.IsTemporary && (entity is IEntityBuilder site ? site.BuildTarget == type : entity.EntityData == type && !entity.isComplete));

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
