namespace Cloverfold.Tests;

public class OwnThingsTests
{
    static CCCustomName NameOf(string type) => Valley.Find(type).GetCustomComponent<CCCustomName>();

    [PlayTest(WithGameContent = true)]
    public void A_named_building_keeps_its_name_and_a_blank_name_restores_the_usual_one()
    {
        Farm.Open(level: 10);
        Valley.OpenAllLand();
        var coop = Valley.Create("coop");
        Valley.Create("hen", coop.Position);
        Valley.Tap(Farm.Build("bakery"));
        Play.Wait(0.6f);
        Play.Tap("Name/Face");
        Play.Wait(0.6f);
        Play.Look("dialog");
        Play.Tap(SimulatedPlayer.PlaceOf(Hands.Window.SceneObject.GetBelow<TextInput>().SceneObject));
        Play.Type(" Bakery of  Otto");
        Play.Tap("ok".Localize());
        Play.Wait(0.6f);
        Play.Look("bakery");
        Assert.True(Play.Shows("Bakery of Otto"));

        NameOf("coop").Name = "  Замок \t кур и ещё ста миллионов";
        Valley.Reopen();
        Assert.Equal(("Bakery of Otto", "Замок кур и ещё ста "), (NameOf("bakery").Name, NameOf("coop").Name));
        Valley.Tap("coop");
        Play.Wait(0.6f);
        Play.Look("hen house");
        Assert.True(Play.Shows("Name/Face"));
        NameOf("bakery").Name = " ";
        Assert.Equal("Bakery", NameOf("bakery").Name);
        // Who confirms the usual name has given none.
        Valley.Tap("bakery");
        Hands.Tap("Name/Face");
        Hands.Tap("ok".Localize());
        Language.SwitchLanguage(LanguageCode.RU);
        Assert.Equal("Пекарня", NameOf("bakery").Name);
        Language.SwitchLanguage(LanguageCode.EN);

        Play.Press(Key.Escape);
        Valley.Tap(Farm.Build("dairy"));
        Play.Wait(0.6f);
        Assert.True(GUIManager.IsWindowOpened<UIFactory>());
        Assert.False(Play.Shows("Name/Face"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void Adeles_letter_brings_one_tea_table_to_a_free_cell(bool isCellTaken)
    {
        Farm.Open(level: 6);
        var cell = new Vector3(-7.5f, 0, 6.5f);
        if (isCellTaken)
            Valley.Create("flower-bed", cell);
        Farm.Give("letter-otto", 1);
        Assert.Empty(Valley.All("tea-table"));
        Farm.Give("letter-adele", 1);
        Farm.Give("letter-adele", 1);
        Valley.Reload();
        Farm.Give("letter-adele", 1);
        Assert.Equal(isCellTaken, Assert.Single(Valley.All("tea-table")).Position != cell);
    }

    [PlayTest(WithGameContent = true)]
    public void The_saucer_works_through_queued_jobs_and_lands_after_the_last()
    {
        Farm.Open(level: 16);
        Valley.OpenAllLand();
        var house = Farm.Build("tea-house", new(7.5f, 0, 7.5f));
        var (saucer, box) = (house.ViewObjectTransform.Find("Picture/Flight").SceneObject.Get<Animator>(), house.ViewObjectTransform.Find("Picture/Box").SceneObject);
        Valley.Show(house);
        var sparkles = 0;
        Effects.OnEffectRequested += (_, effect) => sparkles += effect == "SpedUp" ? 1 : 0;
        Lessons.StartOwn("74-saucer");
        Play.Wait(1);
        Assert.NotEqual("lesson_saucer".Localize(), Pupil.Line);
        house.StartJob(house.jobs.RecipeList[0], true);
        house.StartJob(house.jobs.RecipeList[1], true);
        Assert.True(Hands.WaitUntil(static () => Pupil.Line == "lesson_saucer".Localize(), 3));
        foreach (var flight in (string[])["korob", "right_down", "left_up", "right_up", "left_down", "right_down"])
            Assert.True(Hands.WaitUntil(() => saucer.Current().Is(flight), 6), flight);
        Play.Wait(1.2f);
        Play.Look("fetching");

        // Only a job that ends in the open window sparkles.
        Valley.Tap(house);
        Play.Wait(0.6f);
        house.jobs.DoCurrentJob();
        Play.Wait(0.3f);
        Play.Look("sped up");
        Play.Press(Key.Escape);
        Play.Wait(12);
        Assert.True(box.ActiveSelf);
        Play.Look("second job");
        house.jobs.DoCurrentJob();
        Play.Wait(6);
        Assert.Equal((true, false, 1), (saucer.Current().Is("off"), box.ActiveSelf, sparkles));
    }

    [PlayTest(WithGameContent = true)]
    public void Otto_repays_the_slot_that_the_robot_buys_but_not_one_that_a_load_restores()
    {
        Farm.Open(level: 10);
        Valley.OpenAllLand();
        Farm.Build("bakery").jobs.SlotPurchase(true);
        Story.Begin("one-more-tray");
        var robot = new Robot();
        robot.Settle();
        Valley.Reload();
        Play.Wait(1);
        Assert.False(Assert.Single(Goals.Of<QuestLogicDoSlotsUpgrade>()).Goal.IsUpdateComplete(null));
        Farm.Give("gem", 20);
        Assert.True(robot.Do<BuyingSlots>());
        Assert.Empty(Goals.Of<QuestLogicDoSlotsUpgrade>());
    }

    [PlayTest(WithGameContent = true)]
    public void The_flags_of_the_fair_stand_only_in_a_profile_that_has_earned_them()
    {
        Farm.Open();
        var (flags, planks) = (Life("Fair Flags/Flag 8"), Life("Bridge Approach/Planks/Plank 6"));
        var newGame = new Dictionary<string, string>();
        Player.Current.SaveProfileTo(newGame);
        Assert.Equal((false, false), (flags.ActiveInTree, planks.ActiveInTree));
        Story.Reach("chairs-for-all");
        Valley.Reload();
        Play.Wait(3);
        Assert.Equal((true, true), (flags.ActiveInTree, planks.ActiveInTree));

        Player.Current.Load(newGame);
        Play.Wait(3);
        Assert.Equal((false, false), (flags.ActiveInTree, planks.ActiveInTree));

        static SceneObject Life(string path) => SceneObject.AtPath("Life").Transform.Find(path).SceneObject;
    }

    [PlayTest(WithGameContent = true)]
    public void A_bought_parcel_shows_what_the_player_has_received()
    {
        Farm.Open(level: 10);
        var received = new List<string>();
        PlayerItems.OnGlobalItemsUpdate += (id, count, _) => received.Add(ItemDatabase.Get(id).Icon.ObjectName);
        TriggerDatabase.Get("parcel").Fire(0, 1, null);
        Play.Wait(2);
        var box = Hands.Opened<UIRewardBox>().SceneObject;
        Play.Tap(Pointer.ScreenSize / 2);
        Play.Wait(3);
        Play.Look("parcel");
        Assert.Equal(received.Count, box.GetAllBelow<UIRewardBoxItem>().Count);
        Assert.All(received, icon => Assert.Contains(box.GetAllBelow<Image>(), image => image.Sprite != null && image.Sprite.ObjectName == icon));
    }

    [PlayTest(WithGameContent = true)]
    public void The_barn_cheers_at_its_upgrade_but_not_at_a_load_and_Marta_mentions_the_shed()
    {
        Farm.Open(level: 4);
        var (cheers, grown) = (0, new ConditionConstructionSiteGotUpgrade());
        PlayerItems.Storage.OnStorageUpdate += (_, _) => cheers++;
        grown.Init();
        Assert.False(grown.IsTrue);
        Valley.Show(Valley.Find("barn"));
        var upgrades = Valley.Find("barn").GetData<ComponentUpgradesData>();
        upgrades.TakeUpgrade(upgrades.GetUpgrade(0), true);
        Play.Wait(0.3f);
        Play.Look("cheer");
        Assert.True(Valley.Find("barn").GetViewComponent<Animator>().Current().Is("level_up"));
        Assert.False(Valley.Find("tool-shed").GetViewComponent<Animator>().Current().Is("level_up"));
        Valley.Reload();
        Assert.Equal((1, true), (cheers, grown.IsTrue));

        TutorialActionOpeningComic.IsWanted = true;
        Player.Current.level = 7;
        Lessons.StartOwn("63-tool-shed");
        Assert.True(Hands.WaitUntil(static () => Pupil.Line == "lesson_shed".Localize()));
        Play.Wait(1.5f);
        Play.Look("shed");
        Play.Wait(9);
        Assert.Null(Pupil.Line);
        Lessons.AssertPlayerIsFree();
    }
}
