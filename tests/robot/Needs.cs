namespace Cloverfold.Tests;

using System.Linq;

/// <summary>What the farm should make: the goods that orders and quests wait for, their ingredients, and a small stock of everything.</summary>
sealed class Needs
{
    readonly Dictionary<ItemData, double> urgent = [], asked = [], stock = [], coming = [], keptForQuests = [];
    readonly Dictionary<ItemData, ItemCraftData> recipes = [];
    readonly HashSet<ItemData> forQuests = [];

    /// <summary>The goods of which more should be started now.</summary>
    public Dictionary<ItemData, Run> Runs { get; } = [];

    /// <summary>Somebody waits for these goods.</summary>
    public void Add(IEnumerable<IItem> goods)
    {
        foreach (var good in goods)
            Add(good.Data, good.Count);
    }

    public void Add(ItemData good, double count) => urgent[good] = urgent.GetValueOrDefault(good) + count;

    /// <summary>A quest waits until the player owns so many. Its ingredients are not used for anything else.</summary>
    public void AddForQuest(ItemData good, double count)
    {
        Add(good, count);
        forQuests.Add(good);
    }

    /// <summary>A quest waits for an order that asks for these goods. They are made first, and nobody else gets them.</summary>
    public void Reserve(IEnumerable<IItem> goods)
    {
        foreach (var good in goods)
        {
            AddForQuest(good.Data, good.Count);
            keptForQuests[good.Data] = keptForQuests.GetValueOrDefault(good.Data) + good.Count;
        }
    }

    /// <summary>How many the player owns beyond all needs; negative when some are missing.</summary>
    public double Surplus(ItemData good) => Owned(good) - urgent.GetValueOrDefault(good) - stock.GetValueOrDefault(good);

    /// <summary>Whether these goods can be handed over without holding up a quest.</summary>
    public bool CanSpare(IEnumerable<IItem> goods) => goods.All(good => Owned(good.Data) - keptForQuests.GetValueOrDefault(good.Data) >= good.Count);

    /// <summary>Goods for a quest get the ingredients first, then those for orders, then the stock.</summary>
    public bool MayStart(ItemCraftData recipe) => Runs.TryGetValue(recipe.Item.Data, out var run) && run.Count > 0 && recipe.Components.TrueForAll(part =>
        Owned(part.Data) - part.Count >= (forQuests.Contains(recipe.Item.Data) ? 0
            : keptForQuests.GetValueOrDefault(part.Data) + (run.IsUrgent ? 0 : asked.GetValueOrDefault(part.Data))));

    public double Coming(ItemData good) => coming.GetValueOrDefault(good);

    public ItemCraftData RecipeOf(ItemData good) => recipes.GetValueOrDefault(good);

    /// <summary>Asks all activities, and works out the runs from the finished goods down to the crops.</summary>
    public void Plan(IEnumerable<Activity> activities)
    {
        foreach (var counts in (Dictionary<ItemData, double>[])[urgent, asked, stock, coming, keptForQuests])
            counts.Clear();
        recipes.Clear();
        forQuests.Clear();
        Runs.Clear();
        ReadFarm();
        foreach (var activity in activities)
            activity.Ask(this);
        foreach (var (good, count) in urgent)
            asked[good] = count;
        PlanStock();
        foreach (var good in recipes.Keys.OrderByDescending(Depth).ThenBy(static good => good.ID))
            PlanRuns(good, recipes[good]);
    }

    static double Owned(ItemData good) => PlayerItems.Current.ItemCount(good);

    void ReadFarm()
    {
        foreach (var entity in PlayerEntities.Current.GetEntities())
        {
            if (entity.GetData<ComponentJobQueueData>() is not { } queue || !(Activity.IsUsable(entity) || entity is EntityPlant { IsDead: true }))
                continue;
            foreach (var recipe in queue.RecipeList)
                if (recipe.Level <= Player.Current.level && recipe.Item.Data != null && recipe.Item.Weight > 0)
                    recipes[recipe.Item.Data] = recipe;
            foreach (var product in queue.GetDrop().Select(static drop => (Item)drop).Concat((queue.jobs ?? []).Select(static job => (Item)job)))
                if (product.Data != null)
                    coming[product.Data] = Coming(product.Data) + product.Count;
            if (entity is EntityMine)
                stock[Farm.Good("ore")] = 8;
            if (entity is EntityAnimal)
                foreach (var feed in queue.RecipeList[0].Components)
                    stock[feed.Data] = stock.GetValueOrDefault(feed.Data) + feed.Count;
        }
    }

    /// <summary>The stock fills up to six tenths of each storage, with more of what is simple.</summary>
    void PlanStock()
    {
        var level = Player.Current.level;
        double Usual(ItemData good) => PlayerItems.Current.GetStorage(good).StorageName == "shed" || Depth(good) == 0 ? 5 + level * 0.5 : Depth(good) == 1 ? 3 + level * 0.15 : 2;
        foreach (var goods in recipes.Keys.GroupBy(static good => PlayerItems.Current.GetStorage(good)))
        {
            var share = Math.Min(1.6, 0.6 * goods.Key.Capacity / goods.Sum(Usual));
            foreach (var good in goods)
                stock[good] = stock.GetValueOrDefault(good) + Usual(good) * share;
        }
    }

    void PlanRuns(ItemData good, ItemCraftData recipe)
    {
        var (held, wanted) = (Owned(good) + Coming(good), urgent.GetValueOrDefault(good) + stock.GetValueOrDefault(good));
        if (held >= wanted)
            return;
        var lackingNow = urgent.GetValueOrDefault(good) - held;
        Runs[good] = new() { IsUrgent = lackingNow > 0, IsForQuest = lackingNow > 0 && forQuests.Contains(good), Count = Math.Ceiling((wanted - held) / recipe.Item.Count), Filled = held / wanted };
        var counts = lackingNow > 0 ? urgent : stock;
        foreach (var part in recipe.Components.Where(part => part.Data != good))
        {
            counts[part.Data] = counts.GetValueOrDefault(part.Data) + part.Count * Math.Ceiling((lackingNow > 0 ? lackingNow : wanted - held) / recipe.Item.Count);
            if (!Runs[good].IsForQuest)
                continue;
            keptForQuests[part.Data] = keptForQuests.GetValueOrDefault(part.Data) + part.Count;
            if (Owned(part.Data) < part.Count)
                forQuests.Add(part.Data);
        }
    }

    /// <summary>How many steps of production lie below a good.</summary>
    int Depth(ItemData good) => RecipeOf(good)?.Components.Where(part => part.Data != good).Select(part => Depth(part.Data) + 1).DefaultIfEmpty().Max() ?? 0;

    public sealed class Run
    {
        public bool IsUrgent, IsForQuest;
        public double Count;

        /// <summary>The share of the wanted amount that is there or on its way.</summary>
        public double Filled;

        /// <summary>The lowest is started first.</summary>
        public double Rank => (IsForQuest ? -20 : IsUrgent ? -10 : 0) + Filled;
    }
}
