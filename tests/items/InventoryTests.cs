/*
 * Tests the inventory: adding and removing items, storage limits, saving and loading, storages
 * outside the barn, and the conditions, locks and triggers that build on item counts. A test opens
 * a small pantry of sample items with Open, changes it through texts such as "wheat 5" with Give
 * and Take, and reads it back with Count and Owned. Handlers have to be attached before the change
 * they are to record. Some tests pass a profile or extra definitions, which must be in place when
 * Open runs or be given to it.
 */
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class InventoryTests
{
    [PlayTest]
    public void A_change_raises_its_events_in_order_and_a_load_raises_none()
    {
        Open();
        var events = new List<string>();
        PlayerItems.OnGlobalItemsUpdate += (_, count, _) => events.Add($"global {count}");
        PlayerItems.ItemsUpdatedEventGlobal += (_, _, count) => events.Add($"player {count}");
        // The override changes only what is shown: 5 becomes 50 in the "shown" event, while the
        // other events and the inventory keep 5.
        Inventory.ItemUpdatedEventOverride += (ref _, ref count, ref _, ref _) => count *= 10;
        PlayerItems.OnFirstTimeShown += _ => events.Add("first");
        PlayerItems.ItemUpdatedEventEndGlobal += (_, _, count, _, _, isFirst) => events.Add($"shown {count} {isFirst}");
        PlayerItems.OnAddOrRemoveItems += (_, count) => events.Add($"last {count}");

        Give("wheat 5");
        // Reloading must add nothing to the list, and it must not make wheat count as new again:
        // the later events say False.
        Reload();
        Take("wheat 2");
        Give("wheat 1");

        Assert.Equal("global 5, player 5, first, shown 50 True, last 5, global -2, player -2, shown -20 False, last -2, global 1, player 1, shown 10 False, last 1",
            string.Join(", ", events));
    }

    [PlayTest]
    public void A_full_barn_refuses_truncates_or_overflows_and_can_be_enlarged()
    {
        Open();
        var barn = Inventory.GetStorage(Kind("wheat"));
        double excess = 0;
        PlayerItems.Storage asked = null;
        PlayerItems.OnTruncateExcess += (_, count, _) => excess = count;
        PlayerItems.Storage.OnUpgradeRequested += storage => asked = storage;
        Give("wheat 17, seeds 50");

        // The default is all or nothing, so five cakes are refused although two would fit.
        // Truncate takes those two and reports the other 3 as excess.
        Assert.False(Inventory.AddItem(Kind("cake"), 5));
        Assert.True(Inventory.AddItem(Kind("cake"), 5, null, ProcessMethod.Truncate));
        Assert.Equal((2, 3, true), (Count("cake"), excess, barn.IsFull));
        Assert.True(Inventory.AddItems(Amounts("seeds 5, coin 100, log 1")));

        var request = StorageExtendRequest.Create(Amounts("log 1, wheat 1"));
        _ = RequestManager.SendRequest(request, this);
        // The request succeeds at once, and the handler learns which storage lacks room: the barn,
        // because of the wheat.
        Assert.Equal((barn, true), (asked, request.IsSuccess));

        Give("wheat 3");
        Take("seeds 55");
        // Without seeds, 20 wheat and 2 cakes weigh 22, more than the barn would normally accept,
        // because Give does not stop at its limit. With 3 more capacity one wheat still fits and
        // makes 23, and the next is refused.
        Assert.Equal(22, barn.CurrentWeight);
        barn.AdditionalBaseCapacity = 3;
        Assert.True(Inventory.AddItem(Kind("wheat"), 1));
        Assert.False(Inventory.AddItem(Kind("wheat"), 1));
    }

    [PlayTest]
    public void Invalid_counts_are_logged_and_change_nothing_else()
    {
        Open();
        Give("wheat 5, gem 5");
        foreach (var count in new[] { -1, double.NaN, double.PositiveInfinity })
            Assert.False(Inventory.AddItem(Kind("wheat"), count, null, ProcessMethod.NoCheck));
        Assert.False(Inventory.AddItem(77, 1));
        // One bad amount stops the whole removal, so the gem is kept as well. AddItems below
        // differs: it skips the bad amount and still adds the 2 logs.
        Assert.False(Inventory.RemoveItems(Amounts("gem 1, wheat NaN")));
        Assert.True(Inventory.AddItems(Amounts("log NaN, log 2")));
        // Three bad counts, one unknown item and one bad amount in each of the two lists make six
        // messages.
        Assert.Equal(6, Logged.Count);

        // A lesson's free speed-up costs -1.
        Assert.True(Inventory.RemoveItem(Kind("gem"), -1));
        Assert.Equal("gem 5, wheat 5, log 2", Owned());
    }

    [PlayTest]
    public void A_save_keeps_unknown_items_and_moves_the_rest_to_where_it_belongs()
    {
        Open();
        // The save has a storage that does not exist, an unknown item 77, counts of NaN and -4,
        // and a count written as a number instead of text. The two bad counts are dropped, 77
        // keeps its place, item 4 comes from the cellar into the barn, and item 6 goes from the
        // barn to the shed.
        LoadInventory("""
            {"st":[{"i":[{"n":6,"c":"3"},{"n":77,"c":"9"},{"n":5,"c":"NaN"},{"n":1,"c":"-4"}],"n":"barn"},{"i":[{"n":4,"c":12}],"n":"cellar"}],"s":[6,2]}
            """);

        Assert.Contains("Storage with tag cellar not found", Logged);
        Assert.Equal("""{"st":[{"i":[{"n":4,"c":"12"},{"n":77,"c":"9"}],"n":"barn"},{"i":[{"n":6,"c":"3"}],"n":"shed"}],"s":[4,6,2]}""",
            Inventory.Serialize().ToJson());
    }

    [PlayTest]
    public void External_storages_pay_together_after_the_barn_and_piles_do_not_count()
    {
        Open();
        Give("wheat 1");
        // Creating a board is enough to make it count, so 1 + 2 + 3 = 6 wheat can be spent and 7
        // are refused. The pile's 10 are left out.
        Pantry.Board first = new("wheat 2"), second = new("wheat 3"), pile = new("wheat 10", isReachable: false);
        var changes = new List<double>();
        PlayerItems.OnGlobalItemsUpdate += (_, count, _) => changes.Add(count);

        Assert.False(Inventory.RemoveItem(Kind("wheat"), 7));
        Take("wheat 5");
        // The barn pays its 1 first, then the first board its 2, and the second board 2 of its 3.
        Assert.Equal((0, 0, 1), (Inventory.ItemCountInStorage(Kind("wheat")), first.ToList().Count, Count("wheat")));
        pile.Remove(new Item(Kind("wheat"), 4));
        Assert.Equal(1, Count("wheat"));
        second.Remove(new Item(Kind("wheat"), 1));

        // The refused 7 raise nothing. The pile does not count as owned, yet taking 4 from it is
        // still reported.
        Assert.Equal([-5, -4, -1], changes);
        Assert.Equal("", Owned());
    }

    [PlayTest]
    public void What_a_hook_has_stored_is_not_added_a_second_time()
    {
        Open();
        var board = new Pantry.Board();
        ExternalStorageManager.Instance.OnCantAdd += (item, _, _) => board.Add(item) ? board : null;
        // Returning a storage means that the item is already in it, and null lets the normal way
        // go on. Cakes are therefore caught before the barn, while wheat reaches the other hook
        // only when the barn cannot take it.
        ExternalStorageManager.Instance.OnAddOverride += (item, _, _) => item.Name == "cake" && board.Add(item) ? board : null;

        Assert.True(Inventory.AddItem(Kind("cake"), 2));
        Assert.True(Inventory.AddItem(Kind("wheat"), 15));
        Assert.True(Inventory.AddItem(Kind("wheat"), 11));

        // The barn has 15 wheat, and the 11 that did not fit are on the board. Added twice, they
        // would make 37.
        Assert.Equal(("wheat 26, cake 2", 15), (Owned(), Inventory.GetStorage("barn").CurrentWeight));
    }

    [PlayTest]
    public void Delayed_effects_nest_and_a_forgotten_scope_plays_by_itself()
    {
        Open();
        var shown = new List<double>();
        Inventory.ItemUpdatedEventEnd += (_, count, _, _, _) => shown.Add(count);

        PlayerItems.EffectDelayBegin();
        PlayerItems.EffectDelayBegin();
        Give("coin 1");
        // This closes the inner scope and plays its effect a second later. The outer one is never
        // closed, and the coins given next belong to it.
        PlayerItems.EffectDelayExecute(PlayerItems.EffectDelayEnd(), 1);
        Give("coin 2");
        // The count changes at once, as only the effects are delayed.
        Assert.Equal((3, 0), (Count("coin"), shown.Count));
        Play.Wait(1.5f);
        Assert.Equal([1], shown);
        Play.Wait(2);
        // By now the forgotten scope has run out, so this effect is shown immediately again.
        Give("coin 3");

        Assert.Equal([1, 2, 3], shown);
    }

    [PlayTest]
    public void Items_are_found_by_their_tags()
    {
        Open();
        var database = ItemDatabase.Instance;

        Assert.Equal([Kind("cake"), Kind("seeds")], database.GetByTag("sweet"));
        Assert.Equal([Kind("seeds")], database.GetByTag(0b0101, 0b1000));
        // An unknown tag gives an empty list, not null.
        Assert.Empty(database.GetByTag("salty"));
        Assert.Equal(("sweet", 1), (Kind("cake").Rarity.RarityName, ((Rarity)"rare").RarityIndex));
    }

    [PlayTest]
    public void A_count_formula_survives_a_culture_with_a_decimal_comma()
    {
        Open();
        // The invariant culture is read-only, so its separator can be changed only in a clone.
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.NumberDecimalSeparator = ",";
        CultureInfo.CurrentCulture = culture;

        // The conversion turns 3.5 into a formula. Written with a comma it could not be read back
        // as the same number, and GetCount rounds the 3.5 up to 4.
        Assert.Equal(4, ((ItemDynamic)new Item(Kind("wheat"), 3.5)).GetCount());
    }

    [PlayTest]
    public void Item_conditions_follow_the_inventory_and_keep_their_progress()
    {
        Open();
        var holds = new UnlockConditionItem { requiredItem = new(Kind("wheat"), "5"), mode = UnlockConditionItem.Mode.More };
        var received = new ConditionUnlockItem { item = Kind("log") };
        var collected = new ConditionCollectItem { collectingItem = Amounts("wheat 10")[0] };
        var spent = new ConditionSpendItem { spendingItem = Amounts("wheat 2")[0] };
        Condition[] all = [holds, received, collected, spent];
        Array.ForEach(all, static condition => condition.Init());

        Give("wheat 6");
        Assert.Equal([true, false, false, false], all.Select(static condition => condition.IsTrue));
        Take("wheat 2");
        Give("log 1");
        Reload();
        // Holding follows the current count, so 4 wheat are no longer enough. Receiving and
        // spending have happened and stay true, also after a reload.
        Assert.Equal([false, true, false, true], all.Select(static condition => condition.IsTrue));

        var restored = new ConditionCollectItem { collectingItem = collected.collectingItem };
        // The progress has to be restored before Init starts to listen. It is 6, the wheat
        // received so far: neither the 2 taken away nor the reload has changed it, and 4 more make
        // 10.
        restored.Deserialize(JsonObject.FromJson(collected.Serialize().ToJson()));
        restored.Init();
        Give("wheat 4");
        Assert.Equal((true, 10), (restored.IsTrue, restored.CurrentValue));
    }

    [PlayTest]
    public void A_task_lock_keeps_an_item_from_being_made_until_its_condition_is_true()
    {
        Open("ItemTaskLock: { locks: [ { itemList: [ cake ], condition: !ConditionUnlockItem { item: log } } ] }");
        Player.Current.level = 3;
        // At level 3 only the lock holds the cake back. Below, level 2 does so although the lock
        // is open, so both have to agree.
        Assert.Equal((false, true), (Kind("cake").CanBeProduced(Player.Current), Kind("wheat").CanBeProduced(Player.Current)));

        Give("log 1");
        Assert.True(Kind("cake").CanBeProduced(Player.Current));
        Player.Current.level = 2;
        Assert.False(Kind("cake").CanBeProduced(Player.Current));
    }

    [PlayTest]
    public void A_trigger_gives_what_it_promises_even_into_a_full_barn()
    {
        Open("", "databases/triggers.yaml", """
            !TriggerDatabase
            entries:
              Sack: { id: 1, isSilent: false, controller: !TCAddItem { items: [ { data: wheat, count: P * 15 + AC } ] } }
            """);
        var sack = TriggerDatabase.Get("Sack");

        new TriggerCallRecord { trigger = sack, power = 2 }.Fire(1);

        // Power 2 gives 2 * 15 = 30 wheat, more than the barn takes by a normal addition, and none
        // of it may be lost.
        Assert.Equal(("wheat 30", "wheat x16"), (Owned(), sack.GetItems(1)[0].ToString()));
    }

    [PlayTest]
    [InlineData("0.1", 0, 2)]
    [InlineData("99.0", 2, 0)]
    public void An_update_moves_items_to_the_storage_that_now_takes_them(string savedBy, double inBarn, double inShed)
    {
        LeaveProfile(new() { ["ver"] = savedBy, ["lvl"] = "9" });
        // The logs are forced into the barn, where they do not belong, as soon as the profile is
        // read. The update runs after that and moves them to the shed, but it leaves a save from a
        // later version alone.
        PlayerItems.OnDeserialized += static () => Inventory.GetStorage("barn").Add(Kind("log"), 2, null, ProcessMethod.NoCheck);
        Open("VCRedistributeItems: { Packs: [ { AnyVersion: true } ] }");
        Assert.Equal((inBarn, inShed), (Inventory.GetStorage("barn").CurrentWeight, Inventory.GetStorage("shed").CurrentWeight));
    }
}
