using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class RepairTests
{
    static ComponentRepairableData RepairOf(string type) => Valley.Find(type).GetData<ComponentRepairableData>();

    static void TapAndConfirm(string type)
    {
        Valley.Tap(type);
        Play.Look(type + " offer");
        Play.Tap("Mend it");
        Play.Wait(0.6f);
    }

    [PlayTest(WithGameContent = true)]
    public void The_windmill_is_mended_for_its_price_and_time_and_looks_it()
    {
        Open(2);
        Give("coin", 100);
        var coins = Owned("coin");
        var quest = Lessons.Begin("fix windmill");
        Assert.Contains("windmill-broken", Ruins.Pictures(Valley.Find("windmill")));
        Assert.True(Valley.Find("windmill").GetViewComponent<MapObject>().Draggable);

        TapAndConfirm("windmill");
        Assert.Equal(coins - 15, Owned("coin"));
        Assert.Equal(["tent-2", "hammer"], Ruins.Pictures(Valley.Find("windmill")));
        Valley.Tap("windmill");
        Assert.True(GUIManager.IsWindowOpened<UIProgressInterface>());
        Play.Look("mending");
        Play.Wait(21);
        Assert.Contains("ok", Ruins.Pictures(Valley.Find("windmill")));
        Assert.True(quest.IsPlaying());
        Play.Look("ready");

        Play.Tap(Valley.Show(Valley.Find("windmill")));
        Play.Wait(0.3f);
        Play.Look("opening");
        Play.Wait(4.5f);
        Assert.Equal(["windmill", "windmill-sails"], Ruins.Pictures(Valley.Find("windmill")));
        Assert.False(quest.IsPlaying());

        Valley.Reopen();
        Valley.Tap("windmill");
        Assert.True(GUIManager.IsWindowOpened<UIFactory>());
        Assert.Equal(coins - 15, Owned("coin"));
        Assert.False(Lessons.Begin("fix windmill", "Later").IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void The_button_of_a_repair_is_green_as_soon_as_all_that_it_takes_is_there()
    {
        Open(2);
        PlayerItems.Current.RemoveItem(Item.CoinID, Owned("coin"), null, DisplayType.DoNotShow);
        Valley.Tap("windmill");
        Play.Wait(0.5f);
        Assert.EndsWith("button-grey", Sprite());

        Give("coin", 100);

        Assert.EndsWith("button-green", Sprite());

        static string Sprite() => Play.Find("Mend it").GetAbove<Button>().SceneObject.Get<Image>().Sprite.ObjectName;
    }

    [PlayTest(WithGameContent = true)]
    public void A_player_who_lacks_the_money_finds_the_repair_again_after_the_bank()
    {
        Open(2);
        PlayerItems.Current.RemoveItem(Item.CoinID, Owned("coin"), null, DisplayType.DoNotShow);
        TapAndConfirm("windmill");
        Give("coin", 100);
        WindowBase.Close<UIBank>();
        Play.Wait(1);
        Play.Tap("Mend it");
        Play.Wait(0.6f);
        Assert.Equal(85, Owned("coin"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_repair_goes_on_over_a_reload_and_gems_end_its_wait()
    {
        Open(6);
        Give("coin", 200);
        Give("gem", 5);
        TapAndConfirm("clover-house");
        Valley.Reload();
        Assert.Contains("tent-3", Ruins.Pictures(Valley.Find("clover-house")));
        var gems = Owned("gem");

        Valley.Tap("clover-house");
        Play.Tap("Job/SpeedUp");
        Play.Wait(0.6f);
        Assert.Equal(gems - 1, Owned("gem"));
        Assert.False(RepairOf("clover-house").IsRepaired);
        Valley.Tap("clover-house");
        Assert.True(RepairOf("clover-house").IsRepaired);
    }

    [PlayTest(WithGameContent = true)]
    public void A_ruin_says_what_must_come_first()
    {
        Open(6);
        var messages = new List<string>();
        Messages.OnMessageShowRequested += (text, _) => messages.Add(text);
        Valley.Tap("attic");
        Player.Current.level = 7;
        Valley.Tap("attic");
        Assert.Equal([Language.Get("Level_needed", "7"), "Mend Clover House first."], messages);
        Assert.False(Play.Shows("Mend it"));

        Ruins.Mend("clover-house");
        Valley.Tap("attic");
        Assert.True(Play.Shows("Mend it"));
        Assert.Contains(Valley.Find("attic"), NewsReport.CreateReport(7).Unlocked);
    }

    [PlayTest(WithGameContent = true)]
    public void The_mailbox_can_be_mended_after_a_restart_and_stays_whole()
    {
        Open(3);
        Give("coin", 10);
        var coins = Owned("coin");
        Valley.Reopen();
        Player.Current.level = 3;
        var quest = Lessons.Begin("fix mailbox");

        TapAndConfirm("mailbox");
        Assert.False(quest.IsPlaying());
        Valley.Reopen();

        Assert.Equal((coins - 10, EntityState.IDLE), (Owned("coin"), Valley.Find("mailbox").CurrentEntityState));
        Assert.Contains("mailbox", Ruins.Pictures(Valley.Find("mailbox")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_bought_windmill_is_whole_and_does_not_mend_the_old_one()
    {
        Open(11);
        var bought = Valley.Create("windmill").ID;
        Valley.Reopen();

        Assert.Contains("windmill-sails", Ruins.Pictures(PlayerEntities.Current.GetEntityByID(bought)));
        Assert.True(Lessons.Begin("fix windmill").IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void A_free_repair_stays_hidden_until_its_level_and_then_starts_by_itself()
    {
        Open();
        var template = Valley.Type("kennel").GetData<ComponentRepairableData>();
        template.hiddenBeforeUnlocked = true;
        (template.repairingDataPacks[0].StartPrice, template.repairingDataPacks[0].time) = ([], 30);
        Valley.Reload();
        Assert.False(Valley.Find("kennel").ViewGameObject.ActiveSelf);

        Give("star", 2000);
        Play.Wait(0.5f);

        Assert.True(Valley.Find("kennel").ViewGameObject.ActiveSelf);
        Assert.True(RepairOf("kennel").IsRepairing);
    }
}
