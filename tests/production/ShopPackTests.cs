/*
 * Checks the answers of the shop data: whether a building may be bought, at what price and with
 * which reason for a refusal, and what the news of a level lists. The tests set up levels, counts
 * and parents in a running valley, then ask CanBuy, GetPrice or NewsReport. Some of them change
 * the loaded shop data itself to reach a case.
 */
namespace Cloverfold.Tests;

public class ShopPackTests
{
    static ComponentShopData Shop(string type) => Valley.Type(type).GetData<ComponentShopData>();

    [PlayTest(WithGameContent = true)]
    public void Each_further_building_costs_more_and_a_refusal_says_why()
    {
        Farm.Open();
        const CanBuyResult level = CanBuyResult.FailInsufficientLevel, limit = CanBuyResult.FailLimitReached;
        (int Owned, int Level, CanBuyResult Result, double Price)[] cases =
        [
            (0, 1, level, 0),
            (0, 2, CanBuyResult.Success, 30),
            (1, 2, level | limit, 2230),
            (1, 10, CanBuyResult.Success, 2230),
            (2, 20, CanBuyResult.Success, 8830),
            (3, 30, limit, 0),
        ];
        foreach (var expected in cases)
        {
            // Only adds bakeries, so the cases must be listed by rising count. Results are flags:
            // one bakery at level 2 fails on level and limit at once.
            while (Valley.All("bakery").Count < expected.Owned)
                Valley.Create("bakery");
            Player.Current.level = expected.Level;
            Assert.Equal(expected, (expected.Owned, expected.Level, Shop("bakery").CanBuy().Type, Shop("bakery").GetPrice().Count));
        }
        Assert.Equal("FailLimitReached", Shop("bakery").CanBuy().Message);
        Assert.Equal(CanBuyResult.FailNotBuyable, Shop("barn").CanBuy().Type);

        // Three bakeries stand and the limit is reached, yet one in storage turns the answer into
        // Success.
        PlayerEntities.Current.AddEntityInStorage(Valley.Type("bakery"), true);
        Assert.Equal(CanBuyResult.Success, Shop("bakery").CanBuy().Type);
    }

    [PlayTest(WithGameContent = true)]
    public void A_missing_parent_or_a_handler_refuses_the_purchase()
    {
        Farm.Open(level: 6);
        var pack = Shop("dairy").ShopPacks[0];
        (pack.Parent, pack.minParentCount) = (Valley.Type("bakery"), 1);
        var bakery = Valley.Create("bakery");
        // An unfinished bakery does not count as the one parent that the pack now asks for.
        bakery.isComplete = false;
        Assert.Equal(CanBuyResult.FailNeedParent, Shop("dairy").CanBuy().Type);
        bakery.isComplete = true;
        Assert.Equal(CanBuyResult.Success, Shop("dairy").CanBuy().Type);

        // CanBuy was a success just above, so the refusal and its text can come only from this
        // handler.
        ComponentShopData.OnCanBuy += (EntityData _, ref bool canBuy, ref string message) => (canBuy, message) = (false, "Not today");

        Assert.Equal((CanBuyResult.FailCustom, "Not today"), (Shop("dairy").CanBuy().Type, Shop("dairy").CanBuy().Message));
    }

    [PlayTest(WithGameContent = true)]
    public void The_news_of_a_level_last_until_they_are_seen_or_the_profile_loads()
    {
        Farm.Open();
        // The valley has had its one windmill from the start.
        Assert.Equal([Valley.Type("bakery"), Valley.Type("flower-bed")], NewsReport.CreateReport(2).NewEntities);
        // -1 lifts the limit, which the report then shows as Unlimited.
        Shop("cottage").ShopPacks[1].maxSelfCount = -1;

        var report = NewsReport.CreateReport(6);

        Assert.Equal([Valley.Type("dairy")], report.NewEntities);
        Assert.Contains(Farm.Good("butter"), report.NewReceipes);
        Assert.Contains(new(Valley.Type("field"), 2), report.IncreasedCapacity);
        Assert.Contains(new(Valley.Type("cottage"), EntityCapacity.Unlimited), report.IncreasedCapacity);

        // Clears one category; the dairy's news stays until the reload.
        report.RemoveFromNews(Valley.Type("field").Category);
        Assert.Equal((false, true), (NewsReport.IsNewEntity(Valley.Type("field")), NewsReport.IsNewEntity(Valley.Type("dairy"))));
        Valley.Reload();
        Assert.False(NewsReport.IsNewEntity(Valley.Type("dairy")));
    }
}
