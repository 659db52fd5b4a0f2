namespace Cloverfold.Tests;

/// <summary>A quest that asks the player to hand two apples to the event "pim".</summary>
public class EventQuestTests
{
    static Event Pim => Event.FindByGUID("pim");
    static double Apples => PlayerItems.Current.ItemCount("apple");
    static bool IsQuestDone => QuestManager.Current.IsComplete(QuestDatabase.Get("office"));

    static void Open(int apples)
    {
        Content.Open("databases/items.yaml", "!ItemDatabase { entries: { apple: { id: 1, Weight: Weightless }, gem: { id: 2 } }, bankCurrency: gem }",
            "databases/quests.yaml", """
                !QuestDatabase
                categories: { Main: { script: [ $goals ] } }
                entries:
                  office: { id: 1, category: Main, goals: [ !QuestLogicEvent { eventRef: !EventReference pim, showSceneIndicator: No, task: { Request: [ apple 2 ] } } ] }
                """,
            "lists.yaml", "!ExternalQuests { Key: x, Quests: [ { Quests: { Key: main, categories: [ Main ] } } ] }",
            "scenes/farm.yaml", """
                children:
                  Data: { SceneData: { key: farm } }
                  Pim:
                    Event:
                      guid: pim
                      pages:
                        - conditions: !ConditionGotEventQuest { eventRef: pim }
                          graph:
                            nodes:
                              - !OnInteract
                              - !EventQuestHandle { Failed: refused, Cancelled: refused }
                              - !NoteAction { Text: thanks, Frames: 30 }
                              - !FinishInteraction
                              - !NoteAction { label: refused, Text: refused }
                              - !FinishInteraction { Success: false }
                        - { Title: idle }
                """);
        StartServices();
        SceneStore.Load("farm", additive: false);
        Play.Frames(3);
        AssetStore.Load<ExternalQuests>("lists").Register();
        StartPlayer();
        Play.Frames(5);
        PlayerItems.Current.AddItem(1, apples);
        Assert.Equal("", Content.Told);
        Assert.Equal(0, Pim.ActivePageIndex.Value);
    }

    [PlayTest]
    public void The_items_are_taken_at_once_and_the_quest_completes_when_the_talk_is_over()
    {
        Open(3);
        Pim.Activate(null);
        Play.Frames(10);
        Assert.Equal(("thanks", 1, false), (Written.Notes, Apples, IsQuestDone));
        Assert.Equal(GameCamera.Restrictions.Everything, GameCamera.GetRestrictions());
        Play.Frames(40);
        Assert.Equal((true, 1), (IsQuestDone, Pim.ActivePageIndex.Value));
    }

    [PlayTest]
    public void Without_the_items_the_objective_stays_open()
    {
        Open(1);
        Pim.Activate(null);
        Play.Frames(50);
        Assert.Equal(("refused", 1, false), (Written.Notes, Apples, IsQuestDone));
        Assert.True(Pim.CanBeActivated);
    }

    [PlayTest]
    public void A_reload_between_paying_and_the_end_of_the_talk_does_not_ask_for_the_items_again()
    {
        Open(4);
        Pim.Activate(null);
        Play.Frames(10);
        Player.Current.Save(true);
        Player.Current.Load();
        Play.Frames(50);
        Assert.Equal((2, true), (Apples, IsQuestDone));
    }

    [PlayTest(WithGameContent = true)]
    public void A_door_knows_whether_the_way_to_a_quest_leads_through_it()
    {
        Valley.Open();
        var (door, other) = (new ConditionDoorGotQuest { Scene = "hollow" }, new ConditionDoorGotQuest { Scene = "valley" });
        door.Init();
        other.Init();
        Assert.False(door.IsTrue);
        Story.Begin("secret-office");
        Assert.Equal((true, false), (door.IsTrue, other.IsTrue));
        door.DeInit();
        other.DeInit();
    }

    [PlayTest(WithGameContent = true)]
    public void An_objective_can_name_the_event_of_a_building_which_has_it_while_it_stands()
    {
        Valley.Open();
        var mailbox = Valley.Find("mailbox");
        mailbox.ViewGameObject.Add<Event>();
        var goal = (QuestLogicEvent)Lessons.Begin("!QuestLogicEvent { eventRef: !EntityEventReference { entity: mailbox, scene: valley } }").Stage;
        Assert.Equal("valley", goal.TargetScene);
        goal.Show();
        Assert.Equal(mailbox.ViewGameObject, ExShow.Shown);
        mailbox.ViewObjectDestroy();
        Assert.Null(goal.Event);
    }
}
