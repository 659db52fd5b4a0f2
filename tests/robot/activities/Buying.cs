/*
 * Turns what the player could buy now into a list of wishes, and fulfils at most one of them per
 * call of Act. Land, Ruins, Sites, Shop and Upgrades each describe their purchases as wishes with
 * a rank, a price and a deed that taps through the game's windows. Ask reads the same list to
 * announce the materials that are needed. The list is built anew from the game's state on each
 * call, and a deed judges its success by that state, not by its taps.
 */
namespace Cloverfold.Tests;

using System.Linq;

/// <summary>Spends coins and materials: on what the quests ask for first, then on land and ruins, workshops, fields, upgrades and trimmings.</summary>
sealed class Buying : Activity
{
    /// <summary>
    /// The order is the priority: Act sorts by it, and the comparisons in Ask and Act depend on it.
    /// Wishes up to FirstOfItsKind are saved for, while later ones take only what is left over.
    /// </summary>
    enum Rank { Quest, Land, FirstOfItsKind, FieldOrAnimal, OneMore, Upgrade, Trimming }

    public override Turns Turn => Turns.Buying;

    public override void Ask(Needs needs)
    {
        // Trimmings ask for nothing, and items without weight are left out.
        var materials = Wishes().Where(static wish => wish.Rank <= Rank.Upgrade).SelectMany(static wish => wish.Price).Where(static item => item.Weight > 0);
        // The largest single need counts, not the sum: wishes for 5 and 8 of the same material ask
        // for 8, as only one wish is fulfilled at a time.
        foreach (var same in materials.GroupBy(static item => item.Data))
            needs.Add(same.Key, same.Max(static item => item.Count));
    }

    public override bool Act()
    {
        // What a dearer wish waits for is not spent on a lesser one.
        var kept = new Dictionary<ItemData, double>();
        // Within a rank the fewest coins come first, and a price without coins counts as 0.
        foreach (var wish in Wishes().OrderBy(static wish => wish.Rank).ThenBy(static wish => wish.Price.Find(static item => item.id == Item.CoinID)?.Count ?? 0))
        {
            // The wishes are sorted by rank, so the first one past the quests can end the loop:
            // until this quest is done, only quest wishes are fulfilled.
            if (wish.Rank > Rank.Quest && !Goals.IsDone("first-bread"))
                break;
            // Three quarters of the coins stay untouched: with 1000 owned, a trimming may cost 250
            // at most, or less if a dearer wish has reserved more.
            if (wish.Rank == Rank.Trimming)
                kept[Item.Coin] = Math.Max(kept.GetValueOrDefault(Item.Coin), Owned(Item.Coin) * 0.75);
            // Each part of the price must be covered by what is not reserved. A deed that fails
            // does not end the search, and the next wish gets its turn.
            if (wish.Price.TrueForAll(item => Owned(item.Data) - kept.GetValueOrDefault(item.Data) >= item.Count) && Try(wish.Name, wish.Fulfil))
                return true;
            // Reached when the wish was too dear or its deed failed. Land for 500 coins with 400
            // in hand reserves them all, so a field for 100 has to wait. Of several such prices
            // the largest is kept, not the sum.
            if (wish.Rank <= Rank.FirstOfItsKind)
                wish.Price.ForEach(item => kept[item.Data] = Math.Max(kept.GetValueOrDefault(item.Data), item.Count));
        }
        return false;
    }

    static IEnumerable<Wish> Wishes() => [.. Land(), .. Ruins(), .. Sites(), .. Shop(), .. Upgrades()];

    /// <summary>
    /// Land that is already being opened has a finish time above 0 and gives no wish. The deed
    /// reads the same value afterwards to learn whether it worked.
    /// </summary>
    static IEnumerable<Wish> Land() => AreaManager.Instance.Areas.Where(static area => area.EnabledForOpen && !area.HaveError && area.Level <= Level && area.UnlockFinishTime <= 0)
        .Select(static area => new Wish(Goals.Ask<QuestLogicBuyArea>(goal => goal.Target == area) ? Rank.Quest : Rank.Land, $"opens {area.ObjectName}", area.Price, () =>
        {
            Hands.Tap(area);
            Hands.Confirm();
            return area.UnlockFinishTime > 0 || area.Unlocked;
        }));

    static IEnumerable<Wish> Ruins()
    {
        foreach (var ruin in PlayerEntities.Current.GetEntities(static entity => entity.CurrentEntityState == EntityState.BROKEN && IsOnOpenLand(entity)))
            if (RepairPrice(ruin) is { } price)
                yield return new(Goals.Ask<QuestLogicRepairEntitySecond>(goal => goal.Target == ruin.EntityData) ? Rank.Quest : Rank.Land, $"mends {ruin}", [.. price], () =>
                {
                    Hands.Tap(ruin);
                    Hands.Confirm();
                    return RepairPrice(ruin) == null;
                });
    }

    /// <summary>
    /// A ruin can carry either of two kinds of repair data, so both are tried. Null means that
    /// there is nothing to pay for now: it is whole, its conditions are not met or, for the second
    /// kind, the repair is running. The deed in Ruins takes a price that has become null as its
    /// proof of success.
    /// </summary>
    static Item[] RepairPrice(EntityBase ruin) =>
        ruin.GetData<ComponentRepairableData>() is { IsRepairable: true, IsBroken: true } data && ComponentRepairable.PackUnlocked(data, false) ? data.RepairingData.StartPrice
        : ruin.GetCustomComponent<CCRepairable>() is { isRepaired: false, RepairingFinishTime: < 1 } repair && CCRepairableController.CheckConditions(repair.RepairingData)
            ? repair.RepairingData.StartPrice : null;

    /// <summary>Bridge, stage and fountain, and the next steps of barn and shed.</summary>
    static IEnumerable<Wish> Sites()
    {
        foreach (var entity in PlayerEntities.Current.GetEntities())
        {
            if (entity.GetCustomComponent<CCConstructionSite>() is not { CanBuildMore: true, UnderConstruction: false, AdditionalConditionsComplete: true } site
                || site.NeededPlayerLevel > Level || entity.ViewGameObject == null)
                continue;
            var storage = entity.name switch { "barn" => PlayerItems.Current.GetStorage("barn"), "tool-shed" => PlayerItems.Current.GetStorage("shed"), _ => null };
            // A storage becomes worth saving for when it is over 60% full: with a capacity of 50,
            // that is a weight above 30. Sites that are no storage have this rank at any time.
            var rank = IsAsked(entity.EntityData) || Goals.Ask<QuestLogicDoUpgrade>(goal => goal.EntityType == entity.EntityData) ? Rank.Quest
                : storage == null || storage.CurrentWeight > storage.Capacity * 0.6 ? Rank.FirstOfItsKind : Rank.OneMore;
            yield return new(rank, $"builds on {entity}", site.GetMissingItems(), () =>
            {
                // The level is remembered because a step may be finished by the time of the check,
                // when no construction is under way any more.
                var step = site.GetBuildingLevel();
                Hands.Tap(entity);
                // A storage opens its own window first, and the way to the building site leads
                // through it.
                if (Hands.Window is UIStorageBase)
                    Hands.Tap("Room/Enlarge");
                Hands.Tap("Buttons/Build");
                return site.UnderConstruction || site.GetBuildingLevel() > step;
            });
        }
    }

    static IEnumerable<Wish> Shop()
    {
        foreach (var type in EntityDatabase.Instance.Entries.OfType<EntityData>())
        {
            // Only packs paid in coins pass, and those with a parent, such as animals, only while
            // a usable yard has room.
            if (type.GetData<ComponentShopData>() is not { } shop || shop.GetMinLevel() > Level || shop.CanBuy().Type != CanBuyResult.Success
                || shop.GetPack() is not { } pack || pack.Item.id != Item.CoinID || type.ObjectName == "hungry-sheep" || (pack.Parent != null && YardWithRoom(type) == null))
                continue;
            var owned = PlayerEntities.Current.GetEntities(type);
            // A quest counts only while too few are owned: for a goal of 3, the third is still a
            // quest purchase, and after it the kind of the type decides the rank.
            var rank = Goals.Ask<QuestLogicConstruct>(goal => goal.EntityType == type && owned.Count < goal.RequiredCount) ? Rank.Quest
                : type.SerializedBahaviour is EntityFarm or EntityAnimal or EntityPlant ? Rank.FieldOrAnimal
                : type.Category == Database.GetCategoryHash("decor") ? Rank.Trimming : owned.Count == 0 ? Rank.FirstOfItsKind : Rank.OneMore;
            // Trimmings wait until level 6 and stop at two of each type.
            if (rank != Rank.Trimming || (Level > 5 && owned.Count < 2))
                yield return new(rank, $"buys {type.ObjectName}", [pack.Item, .. pack.FinalizePrice ?? []], () => Buy(type));
        }
    }

    static IEnumerable<Wish> Upgrades()
    {
        // FailCondition is the only result that drops an upgrade. A wish can thus stand before its
        // materials are there, and Ask can request them.
        foreach (var workshop in Usable<EntityBusiness>(static workshop => !workshop.IsReady()))
            if (workshop.GetData<ComponentUpgradesData>() is { NextUpgrade: { } next } upgrades && next.NeededPlayerLevel <= Level && upgrades.CanTakeUpgrade(next) != ComponentUpgradesData.CanTakeUpgradeResult.FailCondition)
                yield return new(Rank.Upgrade, $"upgrades {workshop}", [.. upgrades.GetRequiredItems(next)], () =>
                {
                    Hands.Tap(workshop);
                    Hands.Tap("Queue/Signs/Upgrade/Face");
                    Hands.Tap("Offer/Take");
                    Hands.Confirm();
                    return upgrades.NextUpgrade != next;
                });
    }

    static bool IsAsked(EntityData type) => Goals.Ask<QuestLogicConstruct>(goal => goal.EntityType == type);

    static EntityYard YardWithRoom(EntityData animal) => Usable<EntityYard>(yard => yard.UnitType == animal && yard.Units.Count < yard.MaxUnits).FirstOrDefault();

    static bool Buy(EntityData type)
    {
        var before = PlayerEntities.Current.GetEntities(type).Count;
        // Without a yard that has room for this type, Plots chooses the place. It throws if there
        // is none, which happens before the shop is opened.
        var place = YardWithRoom(type) is var yard && yard != null ? yard.Position : Plots.Find(type);
        Hands.Reach(place);
        Hands.Tap("actions/10-shop");
        var shop = Hands.Opened<ShopWindow>();
        var path = shop.GetItemPath(type);
        if (!shop.IsCategorySelected(path))
            Hands.Tap(shop.GetCategoryObject(path).SceneObject);
        // The cell is looked up anew at each call, as it may not exist before the list has
        // scrolled to it.
        var cell = Hands.ScrollTo(shop.scroller, () => shop.GetItemObject(path) is var found && found != null ? found.SceneObject : null);
        Hands.Tap(cell.Transform.Find("Buy").SceneObject);
        Hands.WaitForCamera();
        // An animal goes straight into its yard.
        if (Map.DraggedObject is MapObject carried)
        {
            Hands.Carry(carried.data.Entity, place);
            Hands.Answer(Icons.ok);
        }
        // If it is still carried, the place was not accepted. It is put away, and the unchanged
        // count below reports the failure.
        if (Map.DraggedObject != null)
            Hands.Answer(Icons.cancel);
        return PlayerEntities.Current.GetEntities(type).Count > before;
    }

    /// <summary>
    /// The whole price has to be covered before Fulfil is tried, and Fulfil returns whether the
    /// game's state shows the result.
    /// </summary>
    sealed record Wish(Rank Rank, string Name, List<Item> Price, Func<bool> Fulfil);
}
