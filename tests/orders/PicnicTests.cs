using static Cloverfold.Tests.Pantry;
using static Cloverfold.Tests.Voyages;

namespace Cloverfold.Tests;

using System.Linq;

public class PicnicTests
{
    static UIRowOrders Menu => Window<UIRowOrders>();
    static SceneObject Dish(int index) => Menu.SceneObject.GetAllBelow<UIRowOrderItem>()[index].SceneObject;
    static List<TaskChestViewController> Hampers => Picnic.GetViewComponentsInChildren<TaskChestViewController>();

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN, false)]
    [InlineData(LanguageCode.RU, true)]
    public void Otto_carries_off_six_dishes_and_returns_with_their_pay_and_both_prizes(LanguageCode language, bool isFlipped)
    {
        PayOnlyCoins("dish");
        Open(22);
        Language.SwitchLanguage(language);
        Give("coin 8000");
        GameCamera.Instance.ShowInstant(new Vector3(5, 0, -14));
        Shopping.Buy("picnic-table").GetData<ComponentMapObjectData>().IsFlipped = isFlipped;
        Valley.Show(Picnic);
        Play.Wait(2);
        Play.Look($"picnic-1-table-{language}");

        GiveGoodsFor(Picnic.Requests[4]);
        Play.Tap(World.OnScreen(Hampers[4].Transform.Position + Hampers[4].Transform.Up * 0.1f));
        Play.Wait(2);
        Assert.Equal((QuestState.Pending, false), (Picnic.Requests[4].State, Menu.IsOpened));

        GiveGoodsFor(Picnic.Requests[5]);
        Play.Tap(World.OnScreen(Picnic.Position + new Vector3(1.6f, 0, 1.2f).FlipXZ(isFlipped)));
        // A price takes a press after it was in view for a second.
        Play.Wait(1.2f);
        Play.Look($"picnic-2-window-{language}");
        var (gems, before) = (Count("gem"), Picnic.Requests.ToArray());
        Press(Dish(2), "Swaps/Swap");
        Assert.Equal((gems - 1, 1), (Count("gem"), Picnic.Requests.Except(before).Count()));
        Press(Menu.SceneObject.GetAllBelow<UIRowOrderView>()[2].SceneObject, "Number");
        Assert.True(Play.Shows("Body/Prize"));
        Play.Look($"picnic-3-prize-{language}");

        var expected = (Count("coin") + Picnic.Requests.Sum(Coins), Count("plank") + 2, Count("ticket") + 1);
        for (var left = 5; left > 0; left--)
        {
            if (!Array.Exists(Picnic.Requests, static dish => dish is { State: QuestState.Active, Ready: true }))
                GiveGoodsFor(Array.Find(Picnic.Requests, static dish => dish.State == QuestState.Active));
            Menu.UpdateView();
            Press(Dish(0), "Serve");
            Assert.False(Play.Shows("Body/Prize"));
        }
        Assert.False(Menu.IsOpened);
        Play.Wait(3.5f);
        Play.Look($"picnic-4-leaving-{language}");
        Assert.InRange(Picnic.SecondsTillArrival, 71990, 72000);

        Valley.Reopen();
        Assert.DoesNotContain(Ruins.Pictures(Picnic), static picture => picture.StartsWith("hamper"));
        Farm.Skip(72000);
        WaitUntil(() => Picnic.IsWaitTakeReward, 8);
        Valley.Show(Picnic);
        Play.Wait(1);
        Play.Look($"picnic-5-back-{language}");
        Play.Tap(World.OnScreen(Hampers[4].Transform.Position + Hampers[4].Transform.Up * 0.1f));
        Play.Wait(1);
        Assert.Equal(expected, (Count("coin"), Count("plank"), Count("ticket")));
        Assert.All(Picnic.Requests, static dish => Assert.Equal(QuestState.Active, dish.State));
    }

    [PlayTest(WithGameContent = true)]
    public void Otto_is_not_seen_twice_while_he_carries_the_hampers()
    {
        Open(22);
        Valley.Create("picnic-table", new Vector3(5, 0, -14));
        var otto = Valley.Create("otto", new Vector3(-3.5f, 0, 5.5f));
        otto.StateChange(EntityState.MOVE);
        ((EntityCitizen)otto).CompleteQuest(false);
        Play.Wait(0.5f);
        Assert.NotNull(otto.ViewObject);
        foreach (var dish in Picnic.Requests)
        {
            GiveGoodsFor(dish);
            DeliveryController.CompleteRequest(Picnic, dish);
        }
        WaitUntil(() => otto.ViewObject == null, 6);
        WaitUntil(() => otto.ViewObject != null, 8);
    }

    [PlayTest(WithGameContent = true)]
    public void A_table_with_nothing_to_ask_for_serves_no_empty_dishes_and_asks_later()
    {
        var dishes = TaskDatabase.Get("dish").RequestList.SourceList;
        dishes.ForEach(static group => group.minLevel = 99);
        Open(22);
        Valley.Create("picnic-table", new Vector3(5, 0, -14));
        Play.Wait(0.5f);
        Assert.All(Picnic.Requests, static dish => Assert.Equal(QuestState.None, dish.State));
        dishes.ForEach(static group => group.minLevel = 1);
        Farm.Skip(61);
        Play.Wait(0.5f);
        Assert.All(Picnic.Requests, static dish => Assert.True(dish is { State: QuestState.Active, Tasks.Count: 1 }));
    }
}
