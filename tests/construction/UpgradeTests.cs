using System.Text.RegularExpressions;
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

public class UpgradeTests
{
    static string Recipes(EntityBase entity) => string.Join("; ", entity.GetData<ComponentJobQueueData>().RecipeList.ConvertAll(recipe =>
        $"{recipe.Item} {recipe.Time}s [{string.Join(", ", recipe.Components)}] {recipe.Item.Data.FinalPrice():0.##}c {recipe.Item.Data.FinalExp():0.##}e"));

    static int FirstTime(EntityBase entity) => entity.GetData<ComponentJobQueueData>().RecipeList[0].Time;

    static void Ask()
    {
        Play.Tap("Offer/Take");
        Play.Wait(0.6f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_workshop_shows_its_times_before_and_after_and_only_it_gets_faster()
    {
        Farm.Open(10);
        Valley.OpenAllLand();
        var (bakery, other) = (Valley.Create("bakery", new Vector3(6, 0, 2)), Valley.Create("bakery", new Vector3(-6, 0, -16)));
        var before = FirstTime(bakery);
        var after = (int)MathF.Round(before * 0.85f);
        Give("plank 4, brick 4, coin 300");
        Valley.Tap(bakery);
        Play.Look("workshop");
        Play.Tap("Queue/Signs/Upgrade/Face");
        Play.WaitFor(Language.SecToTime(after));
        Play.Wait(0.6f);
        Play.Look("offer");

        // A question that is closed pays nothing.
        Ask();
        Play.Look("question");
        Play.Press(Key.Escape);
        Play.Wait(0.6f);
        Assert.Equal(before, FirstTime(bakery));

        // After the bank the offer comes back, before the workshop's panel.
        Ask();
        Play.Tap("button-confirm");
        Play.Wait(1);
        Give("coin 100");
        WindowBase.Close<UIBank>();
        Play.Wait(1);
        Language.SwitchLanguage(LanguageCode.RU);
        Ask();
        Play.Look("question RU");
        Play.Tap("button-confirm");
        Play.WaitFor("Нужен уровень 15");
        GUIManager.Instance.GetWindow<UIUpgradeInterface>().Close();
        Play.Wait(1);
        Assert.True(GUIManager.Instance.GetWindow<UIFactory>().IsOpened);
        Play.Tap("Queue/Signs/Upgrade/Face");
        Play.Wait(0.6f);
        Play.Look("taken RU");

        Assert.Equal((after, before, 0), (FirstTime(bakery), FirstTime(other), Count("plank")));
        foreach (var restart in new[] { false, true })
        {
            Sites.Load(restart);
            Assert.Equal([after, before], Valley.All("bakery").ConvertAll(FirstTime));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void Whoever_asks_where_to_get_what_an_upgrade_costs_is_led_there_and_finds_no_panel_open()
    {
        Farm.Open(12);
        Valley.OpenAllLand();
        Valley.Create("sawmill", new(-6, 0, -16));
        Valley.Tap(Valley.Create("bakery", new(6, 0, 2)));
        Play.Wait(0.5f);
        Play.Tap("Queue/Signs/Upgrade/Face");
        Play.Wait(0.6f);
        Ask();
        ItemSources.Show(Farm.Good("plank"));
        Play.Wait(2);
        Assert.Same(Valley.Find("sawmill").ViewGameObject, ExShow.Shown);
        Assert.Empty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_pack_is_refused_without_its_level_or_price_and_never_taken_twice()
    {
        Farm.Open(8);
        var mill = Sites.UpgradesOf("windmill");
        var pack = mill.NextUpgrade;
        pack.Rewards = [.. Amounts("wheat 3")];
        Assert.Equal(ComponentUpgradesData.CanTakeUpgradeResult.FailCondition, mill.TakeUpgrade(pack, false));
        Player.Current.level = 9;
        Assert.Equal(ComponentUpgradesData.CanTakeUpgradeResult.NeedItems, mill.TakeUpgrade(pack, false));

        Give("plank 8, nail 6, coin 600");
        Farm.FillBarn(0);
        Assert.Equal(ComponentUpgradesData.CanTakeUpgradeResult.Success, mill.TakeUpgrade(pack, false));
        Assert.Equal(ComponentUpgradesData.CanTakeUpgradeResult.Error, mill.TakeUpgrade(pack, false));

        Assert.Equal((4, 3, 3), (Count("plank"), Count("nail"), Count("wheat")));
    }

    [PlayTest(WithGameContent = true)]
    public void Every_kind_changes_what_it_says_and_taking_all_back_undoes_it()
    {
        Farm.Open(9);
        var mill = Valley.Find("windmill");
        var upgrades = mill.GetData<ComponentUpgradesData>();
        var recipes = mill.GetData<ComponentJobQueueData>().RecipeList;
        var (flour, jam) = (Kind("flour"), Kind("jam"));
        var original = WithoutTimes();
        recipes[0].Time = 7;
        UpgradeData[] kinds =
        [
            new UpgradeAddRecipes { NewRecipes = [new ItemCraftData(new Item(jam, 1)) { Time = 10 }] },
            new UpgradeMultiplyRecipeTime(),
            new UpgradeMultiplyRecipeTime { TimeMultiplier = 0.85f },
            new UpgradeRecipeIncome { Multiplier = 2 },
            new UpgradeIncreasePrice { Items = [flour.ID], Add = 10 },
            new UpgradeRecipeExp { Multiplier = 3 },
            new UpgradeIncraseProduceCount { ProduceChanges = [.. Amounts("flour 2")] },
            new UpgradeModifyRecipeComponents { Mods = [new() { RecipeForItem = flour.ID, RecipeDelta = [new(Kind("wheat"), -1), new(Kind("corn"), 1)] }] },
        ];
        upgrades.Upgrades = Array.ConvertAll(kinds, kind => new ComponentUpgradesData.UpgradePack { Upgrade = kind });
        upgrades.OnInit();

        Array.ForEach(upgrades.Upgrades, pack => upgrades.TakeUpgrade(pack, true));
        Assert.StartsWith($"flour x3 3s [wheat x1, corn x1] {flour.BasicPrice * 2 + 10}c {flour.ExpOnUse * 3:0.##}e", Recipes(mill));
        Assert.Equal(jam.BasicPrice * 2, jam.FinalPrice());
        Assert.Equal(["+1", "-50%", "-15%", "+100%", "+10", "+200%", "+2", "-1"], Array.ConvertAll(kinds, kind => kind.GetDescription().Subicons[0].Text));
        Assert.Equal("85%", new UpgradeMultiplyRecipeTimeDescriptionSimple().GetDescription(kinds[2]).Subicons[0].Text);
        var stats = new UpgradeMultiplyRecipeTimeDescriptionStats();
        Assert.Equal([("100%", "50%"), ("50%", "85%")], Array.ConvertAll(kinds[1..3], kind =>
            stats.GetDescription(kind).StatsValue[0] is var change ? (change.OldValue, change.NewValue) : default));

        upgrades.ForceSetLevel(0);
        Assert.Equal(original, WithoutTimes());
        Assert.Equal((jam.BasicPrice, jam.ExpOnUse), (jam.FinalPrice(), jam.FinalExp()));

        // Times are rounded on both ways.
        recipes[0].Time = 7;
        var hurry = new UpgradeMultiplyRecipeTime();
        hurry.Init(mill);
        hurry.Activate(mill);
        Assert.Equal(4, recipes[0].Time);
        hurry.Deactivate();
        Assert.Equal(8, recipes[0].Time);

        string WithoutTimes() => Regex.Replace(Recipes(mill), @"\d+s", "");
    }

    [PlayTest(WithGameContent = true)]
    public void Saved_states_that_fit_no_pack_are_kept_and_unreadable_ones_count_as_not_taken()
    {
        Farm.Open();
        var mill = Sites.UpgradesOf("windmill");

        mill.Deserialize(JsonObject.FromJson("""{"u":[2,"Active","Golden","Active"]}"""));

        Assert.Equal((1, 2, 26), (mill.CurrentUpgradeIndex, mill.NextUpgradeIndex, FirstTime(mill.Entity)));
        Assert.Equal(["Deactivated", "Active", "Inactive", "Active"], mill.Serialize().Get<JsonArray>("u"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_cottage_offers_its_window_boxes_when_they_can_be_paid_and_then_earns_more()
    {
        Farm.Open(12);
        Valley.OpenAllLand();
        var cottage = Valley.Find("cottage");
        var second = Valley.Create("cottage", new Vector3(6, 0, 2)).GetViewComponent<AffordableUpgradeView>();
        var (view, upgrades) = (cottage.GetViewComponent<AffordableUpgradeView>(), cottage.GetData<ComponentUpgradesData>());
        Assert.False(view.IsReadyForUpgrade);
        Give("coin 200, plank 2");
        Assert.Equal((true, false), (view.IsReadyForUpgrade, second.IsReadyForUpgrade));
        Valley.Show(cottage);
        Play.Wait(1);
        Play.Tap(SimulatedPlayer.PlaceOf(cottage.BubbleNode.SceneObject.GetBelow<BubbleIcon>().SceneObject));
        Play.WaitFor("30");
        Play.Wait(0.6f);
        Play.Look("boxes");
        GUIManager.Instance.CloseAllWindows(true);
        Play.Wait(1);
        Valley.Tap(cottage);
        Play.Look("boxes offered");
        Play.Tap("Upgrade/Face");
        Play.WaitFor("30");

        upgrades.TakeUpgrade(upgrades.NextUpgrade, false);
        Play.WaitFor("As good as it gets!");
        Play.Wait(0.6f);
        Play.Look("boxes taken");
        GUIManager.Instance.CloseAllWindows(true);
        Play.Wait(1);

        Assert.False(view.IsReadyForUpgrade);
        Assert.StartsWith("coin x30", Recipes(cottage));
    }

    [PlayTest(WithGameContent = true)]
    public void A_scarecrow_hurries_crops_only_while_it_stands_finished()
    {
        Farm.Open(9);
        static int Time()
        {
            var field = Valley.Find<EntityFarm>("field");
            return field.GetRecipeTime(new ItemCraftData { Time = 100 });
        }
        var scarecrow = EntityBase.Create(Valley.Type("scarecrow"), new Vector3(-8.5f, 0, 7.5f), false);
        Assert.Equal(100, Time());
        scarecrow.isComplete = true;
        Assert.Equal(90, Time());

        Valley.Reload();
        Valley.Reopen();
        Play.Wait(2);
        Assert.Equal(90, Time());

        Valley.Find("scarecrow").Destroy();
        Play.Wait(2.5f);
        Assert.Equal(100, Time());
    }
}
