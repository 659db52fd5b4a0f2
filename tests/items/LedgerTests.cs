using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

/// <summary>Plays random sequences against a ledger that knows the rules but none of the inventory's code.</summary>
public class LedgerTests
{
    static readonly string[] kinds = ["coin", "gem", "wheat", "cake", "log"];

    readonly Dictionary<string, double> ledger = [], reported = [];
    readonly List<Purchase> purchases = [];
    readonly HashSet<string> outcomes = [];
    Purchase open;
    Random random;

    [PlayTest]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Goods_are_neither_lost_nor_made_and_every_payment_gets_one_answer(int seed)
    {
        Open();
        random = new Random(seed);
        foreach (var kind in kinds)
            ledger[kind] = reported[kind] = 0;
        PlayerItems.OnGlobalItemsUpdate += (id, count, _) => reported[Item.Get(id).ObjectName] += count;
        Payment.OnConfirmationRequested += (_, accept, decline, _, _) => (open.Accept, open.Decline) = (accept, decline);

        for (var step = 0; step < 2500; step++)
        {
            Step();
            // A waiting payment goes through as soon as it is covered, and fails as soon as money is missing.
            if (open != null && (Covers(open.Price) || LacksMoney(open.Price)))
                Settle(open, Covers(open.Price));
            foreach (var kind in kinds)
                Assert.True(ledger[kind] == Count(kind) && ledger[kind] == reported[kind],
                    $"Step {step}: {kind} is {Count(kind)}, its events sum to {reported[kind]}, the ledger has {ledger[kind]}.");
            Assert.Equal(ledger["wheat"] + ledger["cake"], Inventory.GetStorage("barn").CurrentWeight);
            Assert.All(purchases, static purchase => Assert.Equal(purchase.Expected, purchase.Answers));
        }
        Assert.Superset(new HashSet<string> { "refused", "paid", "bought", "declined" }, outcomes);
    }

    void Step()
    {
        var choice = random.Next(100);
        if (choice < 45)
            Add(RandomAmounts(), choice < 8 ? ProcessMethod.NoCheck : ProcessMethod.Reject);
        else if (choice < 55)
            Remove(RandomAmounts());
        else if (choice < 80 && open == null)
            Pay(RandomAmounts(), asks: choice < 73);
        else if (choice < 99 && purchases.Count > 0)
            Answer(purchases[^random.Next(1, Math.Min(3, purchases.Count + 1))], accepts: choice < 92);
        else if (choice == 99)
        {
            Reload();
            if (open != null)
                Settle(open, false);
        }
    }

    void Add(List<Item> items, ProcessMethod method)
    {
        bool Fits(double capacity, params string[] stored) =>
            Array.TrueForAll(stored, kind => Sum(items, kind) == 0) || stored.Select(kind => ledger[kind] + Sum(items, kind)).Aggregate(static (a, b) => a + b) <= capacity;

        var fits = method == ProcessMethod.NoCheck || (Fits(20, "wheat", "cake") && Fits(10, "log"));
        Assert.Equal(fits, Inventory.AddItems(items, null, method));
        if (fits)
            items.ForEach(item => ledger[item.Name] += item.Count);
        else
            outcomes.Add("refused");
    }

    void Remove(List<Item> items)
    {
        var isCovered = Covers(items);
        Assert.Equal(isCovered, Inventory.RemoveItems(items));
        if (isCovered)
            items.ForEach(item => ledger[item.Name] -= item.Count);
    }

    void Pay(List<Item> price, bool asks)
    {
        var purchase = open = new Purchase(price);
        purchases.Add(purchase);
        if (purchases.Count > 5)
            purchases.RemoveAt(0);
        Payment.Pay(price, () => purchase.Answers += "yes", () => purchase.Answers += "no", null, asks, DisplayType.Normal, "test");
        if (!asks)
            Settle(purchase, true);
    }

    // The buttons of a dialog that has been answered already are pressed, too.
    void Answer(Purchase purchase, bool accepts)
    {
        (accepts ? purchase.Accept : purchase.Decline)?.Invoke();
        if (purchase == open)
            Settle(purchase, accepts);
    }

    void Settle(Purchase purchase, bool agrees)
    {
        open = null;
        double Missing(string kind) => Math.Max(Sum(purchase.Price, kind) - ledger[kind], 0);
        var gems = Missing("wheat") + Missing("cake") * 3 + Missing("log");
        var isPaid = agrees && !LacksMoney(purchase.Price) && ledger["gem"] >= gems + Sum(purchase.Price, "gem");
        purchase.Expected = isPaid ? "yes" : "no";
        outcomes.Add(!isPaid ? "declined" : gems > 0 ? "bought" : "paid");
        if (!isPaid)
            return;
        ledger["gem"] -= gems;
        foreach (var kind in kinds)
            ledger[kind] = Math.Max(ledger[kind] - Sum(purchase.Price, kind), 0);
    }

    bool Covers(List<Item> items) => Array.TrueForAll(kinds, kind => Sum(items, kind) <= ledger[kind]);

    bool LacksMoney(List<Item> items) => Sum(items, "coin") > ledger["coin"] || Sum(items, "gem") > ledger["gem"];

    // The same kind may come several times.
    List<Item> RandomAmounts() => [.. new int[random.Next(1, 4)].Select(_ => new Item(Kind(kinds[random.Next(kinds.Length)]), random.Next(1, 9)))];

    static double Sum(List<Item> items, string kind) => new ItemList(items).Find(Kind(kind))?.Count ?? 0;

    sealed class Purchase(List<Item> price)
    {
        public readonly List<Item> Price = price;
        public string Answers = "", Expected = "";
        public Action Accept, Decline;
    }
}
