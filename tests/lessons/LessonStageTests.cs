namespace Cloverfold.Tests;

public class LessonStageTests
{
    static EntityProducer Field(int index) => (EntityProducer)Valley.All("field")[index];

    [PlayTest(WithGameContent = true)]
    [InlineData("keep the idle", 0)]
    [InlineData("keep the ready", 2)]
    [InlineData("!TutorialActionJobDrop { GotJob: No, GotDrop: Yes }", 1)]
    public void Targets_are_kept_by_their_work(string step, int kept)
    {
        Farm.Open();
        Field(0).jobs.ClearDrop();
        Field(1).jobs.ClearDrop();
        Field(1).jobs.AddJob(Farm.Good("wheat"));
        Field(3).Destroy();
        Assert.Equal([Field(kept)], Lessons.Begin($"select field, {step}, wait for ever").Targets);
    }

    [PlayTest(WithGameContent = true)]
    public void A_lesson_can_give_shorten_and_wait_for_jobs()
    {
        Farm.Open(level: 2);
        var bakery = Farm.Build("bakery");
        var lesson = Lessons.Begin("select bakery, wait for one to work, leave their jobs 5 s, wait for one to be ready, give them ready bread");
        bakery.jobs.AddJob(Farm.Good("bread"));
        Assert.Equal((5, true), (bakery.jobs.Timer, lesson.IsPlaying()));
        Farm.Skip(6);
        Assert.Equal((false, "bread x1"), (lesson.IsPlaying(), Farm.Waiting(bakery.jobs)));

        bakery.jobs.ClearDrop();
        Lessons.Begin("select bakery, give them ready bread, !Vantor.Game.TutorialActionJobComplete { CollectDrop: true }", "Second");
        Assert.Equal(1, Farm.Owned("bread"));
    }

    [PlayTest(WithGameContent = true)]
    public void A_building_under_its_tent_counts_only_when_it_is_opened()
    {
        Farm.Open();
        var lesson = Lessons.Begin("select cottage, pack them, wait for 1 finished cottage");
        Play.Wait(1);
        Assert.True(lesson.IsPlaying());
        Valley.Tap("cottage");
        Play.Wait(4);
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void A_blocked_window_says_why_and_opens_again_when_its_lesson_is_over(bool byReload)
    {
        Valley.Open();
        var lesson = Lessons.Begin("block windows: [ UIStorageBase ], wait for ever");
        Valley.Tap("barn");
        Assert.Equal((false, true), (GUIManager.IsWindowOpened<UIStorageBase>(), Play.Shows("quest_required_noname".Localize())));
        if (byReload)
            Valley.Reload();
        else
            lesson.Stop();
        Valley.Tap("barn");
        Assert.True(GUIManager.IsWindowOpened<UIStorageBase>());
    }

    [PlayTest(WithGameContent = true)]
    public void A_lesson_waits_for_windows_but_not_for_the_speaker()
    {
        Valley.Open();
        var lesson = Lessons.Begin("wait for any window, wait until the player is free");
        UITutorialInterface.Show("Hello", null, default);
        Play.Wait(0.5f);
        Assert.IsType<TutorialConditionWindowOpened>(lesson.Stage);
        Assert.False(GUIManager.Instance.AnyWindowsOpened(false, false, false));
        WindowBase.Open<UISettingsInterface>();
        Play.Wait(0.5f);
        Assert.IsType<TutorialConditionNoWindows>(lesson.Stage);
        Assert.True(Delay.Queue.CheckQueueValid((QueueConditions)0) && !Delay.Queue.CheckQueueValid(QueueConditions.Windows));
        WindowBase.Close<UISettingsInterface>();
        Play.Wait(0.5f);
        Assert.False(lesson.IsPlaying());

        GameCamera.Instance.ShowObject(null, Valley.Find("barn"));
        Lessons.Begin("end hint", "Hint");
        lesson = Lessons.Begin("wait until the player is free", "Second");
        Play.Wait(2);
        Assert.True(lesson.IsPlaying());
        Play.Tap(new Vector2(640, 4));
        Play.Wait(2);
        Assert.False(lesson.IsPlaying());

        Play.Find("drawer/Drawer").Get<ButtonDrawer>().Open(true);
        lesson = Lessons.Begin("wait until the player is free", "Third");
        Play.Wait(6);
        Assert.True(lesson.IsPlaying());
        Play.Tap(new Vector2(640, 4));
        Play.Wait(2);
        Assert.False(lesson.IsPlaying());

        Play.Drag(new Vector2(640, 400), new Vector2(400, 300));
        lesson = Lessons.Begin("wait until the player is free", "Fourth");
        Play.Wait(3);
        Assert.True(lesson.IsPlaying());
        Play.Wait(3);
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void What_begins_by_itself_waits_while_the_player_taps_and_swallows_a_tap_only_if_the_view_moves()
    {
        Valley.Open();
        var barn = Valley.Show(Valley.Find("barn"));
        var hint = Lessons.Begin("wait until the player is free, wait 1 s");
        for (var taps = 0; taps < 4; taps++)
        {
            Play.Tap(new Vector2(640, 4));
            Play.Wait(1);
        }
        Assert.Equal((true, false), (hint.IsPlaying(), GUIManager.Instance.AnyWindowsOpened(false, false, false)));
        for (var frames = 0; hint.Stage is TutorialConditionNoWindows && frames < 150; frames++)
            Play.Frames(1);
        Assert.True(hint.IsPlaying() && hint.Stage is not TutorialConditionNoWindows);
        // What the player has aimed at is still there, until the view moves.
        Play.Tap(barn);
        Assert.True(GUIManager.IsWindowOpened<UIStorageBase>());
        WindowBase.Close<UIStorageBase>();
        PressGuard.MarkInterruption();
        GameCamera.Instance.Show(Valley.Find("mailbox"));
        Play.Frames(3);
        Play.Tap(barn);
        Assert.False(GUIManager.IsWindowOpened<UIStorageBase>());

        // The end of a talk is no work that a lesson would interrupt.
        var lesson = Lessons.Begin("marta says lesson_hens, wait until the player is free", "Second");
        Play.Wait(0.5f);
        Story.Listen();
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void A_double_tap_that_ends_a_talk_does_not_end_the_hint_after_it()
    {
        Valley.Open();
        var hint = Lessons.Begin("marta says lesson_hens, wait until the player is free, marta prompts lesson_tap, wait for any tap");
        Play.Wait(1);
        var skip = SimulatedPlayer.PlaceOf(Play.Find("Skip"));
        Play.Tap(skip);
        Play.Wait(0.2f);
        Assert.IsType<TutorialConditionAnyclick>(hint.Stage);
        Play.Tap(skip);
        Play.Wait(1);
        Assert.True(hint.IsPlaying());
        Play.Tap(skip);
        Assert.False(hint.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void A_giver_waits_for_rewards_on_the_ground_and_for_a_speaker_but_not_for_ever()
    {
        Valley.Open();
        Hud.Gain("coin", 3, DisplayType.Drop);
        var giver = Lessons.Begin("wait until a giver may speak");
        Play.Wait(1.4f);
        Assert.True(giver.IsPlaying());
        Play.Wait(6);
        Assert.False(giver.IsPlaying());

        UITutorialInterface.Show("Hello", null, default);
        giver = Lessons.Begin("wait until a giver may speak", "Second");
        Play.Wait(8);
        Assert.True(giver.IsPlaying());
        Play.Wait(6);
        Assert.False(giver.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void A_request_waits_behind_the_givers_face_for_a_player_who_has_another_quest()
    {
        Valley.Open();
        Story.Begin("over-the-brook");
        TutorialActionOpeningComic.IsWanted = true;
        // She has just spoken, and another does not follow at once.
        QuestManager.Current.QuestBegin(Story.Quest("hens-hens-hens"));
        Play.Wait(5);
        Assert.False(GUIManager.IsWindowOpened<UIConversation>());
        for (var taps = 0; taps < 8; taps++)
        {
            Play.Tap(new Vector2(640, 4));
            Play.Wait(4);
            Assert.False(GUIManager.IsWindowOpened<UIConversation>());
        }
        // Whoever is called speaks also in the middle of a hint.
        Lessons.Begin("take lock lesson, pim prompts lesson_hens, wait 8 s, end hint", "Hint");
        Play.Tap("face/New");
        Play.Wait(0.5f);
        Assert.True(GUIManager.IsWindowOpened<UIConversation>());
        Story.Listen();
        Assert.False(Play.Shows("face/New"));

        // The letter says the same as the giver, so he is silent when it is accepted.
        var quest = Story.Quest("for-the-roses");
        QuestManager.Current.QuestBegin(quest);
        Hands.Tap("10-quests");
        var letters = Hands.Opened<UIQuestListWindow>().SceneObject.GetBelow<UIQuestListScroller>();
        letters.SelectCell(letters.DataContext.ToList().FindIndex(letter => letter.Value.OwnerQuest == quest));
        Play.Wait(1);
        Hands.Tap("Foot/Accept");
        Assert.Same(quest, letters.Selected.Value.Value.OwnerQuest);
        Hands.Close();
        Play.Wait(5);
        Assert.False(GUIManager.IsWindowOpened<UIConversation>() || Play.Shows("face/New"));

        // Who does nothing may not have seen the mark.
        QuestManager.Current.QuestBegin(Story.Quest("first-bread"));
        QuestManager.Current.QuestBegin(Story.Quest("first-order"));
        Play.Tap(new Vector2(640, 4));
        Play.WaitFor("quest_first-bread_ask".Localize(), 25);
        Play.Press(Key.Escape);
        Play.Wait(10);
        // The other request waits in the quest book, as the faces are those of quests that run.
        Assert.True(QuestManager.Current.ActiveQuests.Find(static run => run.OwnerQuest == Story.Quest("first-order")).Active.HasRequest
            && !GUIManager.IsWindowOpened<UIConversation>());
    }

    [PlayTest(WithGameContent = true)]
    public void A_giver_who_thanks_comes_before_one_who_asks_and_has_waited_longer()
    {
        Valley.Open();
        WindowBase.Open<UISettingsInterface>();
        Lessons.Begin("pim asks for hens-hens-hens");
        Play.Wait(1);
        Lessons.Begin("marta thanks for over-the-brook after AutoComplete", "Second");
        Play.Wait(1);
        WindowBase.Close<UISettingsInterface>();
        Play.Wait(4);
        Assert.True(Play.Shows("quest_over-the-brook_done".Localize()));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("GiveType: ToPercentage, GiveExp: 75", 16)]
    [InlineData("GiveType: ToExactValue, GiveExp: 3", 5)]
    [InlineData("GiveType: ToLevel", 5)]
    public void Experience_is_given_up_to_a_mark_and_never_taken(string fields, double expected)
    {
        Valley.Open();
        Farm.Give("star", 5);
        var lesson = Lessons.Begin($"!TutorialActionGiveExp {{ {fields} }}");
        Play.Wait(5);
        Assert.Equal((expected, false), (Farm.Owned("star"), lesson.IsPlaying()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_level_is_reached_when_its_window_has_closed()
    {
        Valley.Open();
        var lesson = Lessons.Begin("wait for level 2 and its window");
        Player.Current.LevelUp();
        Play.WaitFor("Buttons/Take");
        Play.Wait(3);
        Assert.True(lesson.IsPlaying());
        Play.Tap("Buttons/Take");
        Play.Wait(5);
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void A_walk_is_waited_for_even_when_it_replaces_another_and_ends_with_its_walker()
    {
        Valley.Open();
        var lesson = Lessons.Begin("""
            gorm appears at -11.5 0 5.5, their speed is 3, it sets off to -6.5 0 0.5, it walks to -2.5 0 5.5, label arrived, it walks to -11.5 0 5.5
            """);
        var (gorm, reached) = (Valley.Find("gorm"), Vector3.Zero);
        ((TutorialActionExecute)lesson.Stages.Find(stage => stage.name == "arrived")).Action = () => reached = gorm.Position;
        for (var waits = 0; reached == Vector3.Zero && waits < 50; waits++)
            Play.Wait(0.2f);
        Assert.InRange(Vector3.Distance(reached, new(-2.5f, 0, 5.5f)), 0, 0.3f);
        gorm.Destroy();
        Play.Wait(0.2f);
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void Spawning_fills_up_to_a_number_and_its_objects_go_with_the_lesson()
    {
        Valley.Open();
        Valley.Create("pim");
        var lesson = Lessons.Begin("!TutorialActionSpawn { Entity: pim, Count: 3, Position: -9 0 5.5 }, object puppets/hen appears at 0 0 0, wait for ever");
        var copy = Assert.Single(lesson.UITargets);
        lesson.Stop();
        Play.Frames(2);
        Assert.Equal((3, true), (Valley.All("pim").Count, copy == null));
    }

    [PlayTest(WithGameContent = true)]
    public void Clearing_is_shown_again_when_the_player_closes_the_tools()
    {
        Farm.Open(level: 4);
        var brambles = Valley.All("bramble").Count;
        var lesson = Lessons.Begin("look at point -11.5 0 0.5, select nearest bramble, marta teaches clearing with spade");
        Pupil.Follow(() => Pupil.Pointer is TutorialHand);
        GUIManager.Instance.CloseAllWindows(false);
        Play.Wait(0.5f);
        Assert.IsType<TutorialArrow>(Pupil.Pointer);
        Pupil.Follow(() => !lesson.IsPlaying());
        Play.Wait(3);
        Assert.Equal(brambles - 1, Valley.All("bramble").Count);
    }

    [PlayTest(WithGameContent = true)]
    public void A_lesson_waits_until_a_guest_can_be_served_and_then_until_that_is_done()
    {
        Gate.Open();
        var guest = Gate.Guests[0];
        foreach (var wish in guest.Quest.Tasks)
            PlayerItems.Current.RemoveItem(wish.id, Farm.Owned(wish.Name));
        var lesson = Lessons.Begin($"select {guest.EntityData.ObjectName}, wait until a wish of theirs can be granted, wait until a wish of theirs is granted");
        Assert.IsType<TutorialConditionQuestDone>(lesson.Stage);
        Gate.GiveGoodsFor(guest);
        Assert.IsType<TutorialConditionCitizenQuestDone>(lesson.Stage);
        Gate.Talk(guest);
        Gate.HandOver();
        Assert.False(lesson.IsPlaying());
    }

    [PlayTest(WithGameContent = true)]
    public void Fireworks_end_by_themselves_and_a_second_show_reuses_them()
    {
        Valley.Open();
        Play.Wait(5);
        for (var show = 0; show < 2; show++)
        {
            Lessons.Begin("fireworks", "Show" + show);
            Play.Wait(1.5f);
            Play.Look("fireworks");
            Assert.True(Play.Shows("Fireworks"));
            Play.Wait(7);
            Assert.Equal((false, 14), (Play.Shows("Fireworks"), FestivalFireworks.Instance.Transform.ChildCount));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_card_can_stay_open_while_its_lesson_goes_on_and_old_steps_hold_nothing_up()
    {
        Valley.Open();
        Lessons.Template("UITutorialInstantComplete: { key: go-on }").Clone(null);
        var lesson = Lessons.Begin("""
            !TutorialActionGiveUpgradeExp {}, !TutorialActionSetUpgradeLevel { level: 2 },
            !UITutorialShow { data: [ !UITutorialText.UIData { key: name, text: marta }, !UITutorialInstantComplete.UIData { key: go-on } ] }, wait for ever
            """);
        Play.Wait(0.5f);
        Assert.Equal((true, 3), (WindowBase.GetElement<UITutorialController>().IsOpened, lesson.Stages.IndexOf(lesson.Stage)));
    }
}
