/*
 * Checks that those who ask the player for goods vary their orders and keep them small enough for
 * their windows. A table maps each name to a function that discards the current orders and returns
 * new ones, with Refill serving delivery buildings and AskAnew serving characters. The test builds
 * a world in which they can all ask, calls each function fifty times and collects the faults, so
 * one run reports them together.
 */
using System.Linq;

namespace Cloverfold.Tests;

public class AskersTests
{
    static readonly Dictionary<string, Func<IEnumerable<QuestInfo>>> askers = new()
    {
        ["truck"] = static () => Refill("post-yard"),
        ["round"] = static () => Refill("round-post"),
        ["attic"] = static () => Refill("attic-orders"),
        ["picnic"] = static () => Refill("picnic-table"),
        ["boat"] = static () =>
        {
            Voyages.Cargo.ClearTasks();
            Voyages.Cargo.FillTasks();
            return Voyages.Cargo.GetTasks();
        },
        ["wishes"] = static () =>
        {
            EntityDailyTargets.Current.RegenerateTasks();
            return EntityDailyTargets.Current.Quests;
        },
        ["trader"] = static () =>
        {
            Market.Wagon.ForcedRefresh();
            // The wagon's offers are not quests, so each is wrapped in one; its owner "stock"
            // supplies the list from which the known goods are counted.
            return Market.Wagon.Items.ConvertAll(static offer => new QuestInfo { Owner = TaskDatabase.Get("stock"), Tasks = [new(offer)] });
        },
        ["guests"] = static () => AskAnew(Gate.Guests),
        ["neighbours"] = static () => AskAnew(EntityCitizen.CurrentCustomers),
    };

    [PlayTest(WithGameContent = true)]
    [InlineData(30)]
    [InlineData(60)]
    public void Whoever_asks_for_several_things_asks_for_different_ones_for_which_his_window_has_room(int level)
    {
        Farm.Open(level);
        Story.Reach("chairs-for-all");
        foreach (var ruin in PlayerEntities.Current.GetEntities().FindAll(static one => one.IsRuined))
            Shortcuts.Mend(ruin);
        Valley.Create("picnic-table");
        // Without the prepared quests, the orders have to come from the generator that is being
        // tested.
        TaskDatabase.Get("post").PremadeQuests.Clear();
        Gate.WaitForGuests(2);
        Gate.WaitUntil(static () => EntityCitizen.CurrentCustomers.Count > 2);
        var faults = new List<string>();
        foreach (var (asker, ask) in askers)
            for (var round = 0; round < 50; round++)
            {
                Farm.Skip(4);
                List<QuestInfo> orders = [.. ask()];
                var known = orders.SelectMany(static order => order.Owner.RequestList.ParseListCached(null).List).DistinctBy(static entry => entry.Item).Count();
                var different = orders.DistinctBy(static order => string.Join(' ', order.Tasks.ConvertAll(static task => task.Name).Order())).Count();
                // With 9 orders and 5 known goods at least 5 must differ, with 3 orders and 20
                // goods all 3. Task names are sorted first, so the same goods in another sequence
                // count as equal.
                if (orders.Count < 2 || different < Math.Min(orders.Count, known))
                    faults.Add($"{asker} knows {known} goods and asks for {string.Join(" | ", orders)}");
                var (mostOrders, mostGoods) = asker switch { "truck" => (9, 3), "attic" => (3, 2), _ => (99, 99) };
                if (orders.Count > mostOrders || orders.Exists(order => order.Tasks.Count > mostGoods))
                    faults.Add($"{asker} has no room for {string.Join(" | ", orders)}");
            }
        Assert.Empty(faults);
    }

    static QuestInfo[] Refill(string type)
    {
        var building = Valley.Find<EntityDelivery>(type);
        DeliveryController.GenerateRequests(building, force: true);
        return building.Requests;
    }

    static IEnumerable<QuestInfo> AskAnew(IEnumerable<EntityNPC> characters)
    {
        List<EntityNPC> asking = [.. characters];
        foreach (var character in asking)
        {
            // All old quests are cleared before anyone gets a new one, so no new choice is made
            // beside a leftover.
            character.CancelQuest();
            character.Quest = null;
        }
        asking.ForEach(static character => character.GiveQuest(null));
        return asking.ConvertAll(static character => character.Quest);
    }
}
