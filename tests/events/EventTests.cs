namespace Cloverfold.Tests;

/// <summary>Scene events in two small scenes. The event "door" stands in the farm.</summary>
public class EventTests
{
    const string Plain = "{ nodes: [ !OnInteract {}, !NoteAction { Text: run, Frames: 5 }, !FinishInteraction {} ] }";
    const string WhenOpen = "!ConditionEventFlag { Board: door, Name: open, Value: 1 }";

    static readonly List<string> log = NoteAction.Log;

    static Event Door => Event.FindByGUID("door");

    static void Open(string pages, string more = "", string mine = "")
    {
        Content.Open("scenes/farm.yaml", $$"""
                children:
                  Data: { SceneData: { key: farm } }
                  Door:
                    Event: { guid: door, serializeBlackboard: true, variables: { open: 0 }, pages: [ {{Written.OneLine(pages)}} ] }
                    {{Written.OneLine(more)}}
                """,
            "scenes/mine.yaml", $"children: {{ Data: {{ SceneData: {{ key: mine }} }}, Exit: {{ {Written.OneLine(mine)} }} }}",
            "manager.yaml", "PlayerSceneManager: { scenes: [ { Name: farm }, { Name: mine } ] }");
        StartServices();
        AssetStore.Load<SceneObject>("manager").Clone(null).KeepAcrossScenes();
        new SceneObject("Player").Add<Player>().SceneObject.KeepAcrossScenes();
        Event.OnActivated += (_, page) => log.Add("activated");
        Event.OnFinished += (_, page, isSuccess) => log.Add(isSuccess ? "succeeded" : "failed");
        WaitForLoad();
        Assert.Equal("", Content.Told);
    }

    static void WaitForLoad()
    {
        Play.Frames(6);
        while (PlayerSceneManager.IsLoading)
            Play.Frames(1);
        Assert.True(Player.Current.Loaded, Player.Current.LastLoadError);
    }

    static void Reload()
    {
        Player.Current.Load();
        Play.Frames(15);
    }

    static void AssertPlayerIsFree()
    {
        Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions());
        Assert.Empty(Event.ActiveEvents);
        Assert.Empty(Event.ActiveGraphs);
    }

    [PlayTest]
    public void An_interaction_blocks_camera_and_queue_and_a_page_change_waits_for_its_end()
    {
        Open($"{{ conditions: {WhenOpen} }}, {{ graph: {Plain} }}");
        Door.OnPageChanged += _ => log.Add("page");
        Door.Activate(null);
        Door.Activate(null);
        Delay.CallInQueueLate(() => log.Add("queued"), this, 0, [new QueueConditionEvent()]);
        Door.Set("open", 1);
        Play.Frames(3);
        Assert.Equal((GameCamera.Restrictions.Everything, 1), (GameCamera.GetRestrictions(), Door.ActivePageIndex.Value));
        Play.Frames(10);
        Assert.Equal("activated run succeeded page queued", Written.Notes);
        Assert.False(Door.CanBeActivated);
        AssertPlayerIsFree();
    }

    [PlayTest]
    [InlineData("!OnGraphStart {}, !FinishInteraction {}", "succeeded")]
    [InlineData("!OnInteract {}, !FinishInteraction { Success: false }", "failed")]
    [InlineData("!OnInteract {}, !NoteAction { Text: throw, Frames: 2 }, !FinishInteraction {}", "throw failed")]
    [InlineData("!OnInteract {}, !NoteAction { Text: run, Frames: 2, Fails: true }, !FinishInteraction {}", "run failed")]
    [InlineData("!OnInteract {}, !RunGraph { graph: !DialogueTree { lines: [ !WaitForInput {} ] } }, !FinishInteraction {}", "failed")]
    [InlineData("!OnInteract {}, !EventActivate { EventRef: $nothing }, !FinishInteraction {}", "failed")]
    public void A_graph_that_ends_at_once_fails_or_runs_out_frees_the_player(string rows, string expected)
    {
        Open($"{{ graph: {{ nodes: [ {rows} ] }} }}");
        for (var run = 0; run < 2; run++)
        {
            log.Clear();
            Door.Activate(null);
            Play.Frames(8);
            Assert.Equal("activated " + expected, Written.Notes);
            AssertPlayerIsFree();
        }
    }

    [PlayTest]
    public void A_page_asks_its_own_price_and_others_can_tell_when_the_event_is_over()
    {
        Open($$"""
            { conditions: {{WhenOpen}}, graph: { nodes: [ !OnInteract {}, !Cancelable {}, !NoteAction { Text: run, Frames: 3 }, !FinishInteraction {} ] } },
            { Title: idle }
            """, "EventPaymentData: { prices: [ { PageMask: 4, Tag: Idle }, { Tag: Open } ] }");
        Assert.Equal("Idle", Price());
        var lesson = Lessons.Begin("!TutorialConditionEvent { eventGuid: door }");
        Assert.False(lesson.IsPlaying());
        Door.Set("open", 1);
        Play.Frames(2);
        Assert.Equal("Open", Price());

        lesson.Begin();
        Written.Object("""
            EventProvider: { eventGuid: door }
            GraphRunner: { graph: { variables: { event: !EventProvider . }, nodes: [ !OnGraphStart {}, !WaitSeconds { label: wait, Seconds: 0.1 },
              !EventComplete { EventProvider: $event, False: wait }, !NoteAction { Text: over } ] } }
            """);
        Door.Activate(null);
        Play.Wait(1);
        Assert.Equal(("activated run succeeded", false), (Written.Notes, lesson.IsPlaying()));
        Door.Set("open", 0);
        Play.Wait(0.5f);
        Assert.Equal("activated run succeeded over", Written.Notes);

        static string Price() => EventPaymentData.TryGetPrice(Door, out var price) ? price.Tag.ToString() : null;
    }

    [PlayTest]
    [InlineData("destroy")]
    [InlineData("deactivate")]
    [InlineData("reload")]
    public void An_interaction_that_is_cut_off_fails_and_frees_the_player(string how)
    {
        Open("{ graph: { nodes: [ !OnInteract {}, !WaitSeconds { Seconds: 1 }, !NoteAction { Text: late }, !FinishInteraction {} ] } }");
        Door.Activate(null);
        Play.Frames(2);
        if (how == "destroy")
            EngineObject.DestroyNow(Door.SceneObject);
        else if (how == "deactivate")
            Door.SceneObject.SetActive(false);
        else
            Reload();
        Play.Wait(2);
        Assert.Equal("activated failed", Written.Notes);
        AssertPlayerIsFree();
    }

    [PlayTest]
    public void A_parallel_graph_runs_on_while_interactions_come_and_go()
    {
        Open("""
            { Method: AutoStart, Flags: Parallel, graph: { nodes: [ !OnGraphStart {}, !NoteAction { Text: started },
              !OnInteract {}, !NoteAction { Text: $activator, Frames: 2 }, !FinishInteraction {} ] } }
            """);
        var visitor = new SceneObject("Pim");
        visitor.Transform.Position = Vector3.UnitX;
        for (var run = 0; run < 2; run++)
        {
            Door.Activate(visitor);
            Assert.True(new QueueConditionEvent().IsValid);
            Assert.Equal(GameCamera.Restrictions.None, GameCamera.GetRestrictions());
            Play.Frames(5);
        }
        Assert.Equal($"started activated {visitor} succeeded activated {visitor} succeeded", Written.Notes);
        Assert.True(Vector3.Distance(Vector3.UnitX, Door.Transform.Forward) < 0.001f);
        Assert.True(Door.IsGraphActive);
    }

    [PlayTest]
    public void A_completed_event_stays_completed_when_it_is_switched_off_and_after_a_reload()
    {
        Open($"{{ guid: after, conditions: !ConditionEventComplete {{ EventRef: door, Result: Success }} }}, {{ graph: {Plain} }}",
            "children: { Sign: { EventAppearance: { pageMask: 1, animation: !EventAppearancePop {} } } }");
        var sign = Door.Transform.Find("Sign");
        Play.Wait(1);
        Assert.False(sign.SceneObject.ActiveSelf);
        Door.Activate(null);
        Play.Wait(1);
        Assert.Equal((true, Vector3.One), (sign.SceneObject.ActiveSelf, sign.LocalScale));

        Door.SceneObject.SetActive(false);
        Door.SceneObject.SetActive(true);
        Play.Frames(3);
        Assert.Equal(0, Door.ActivePageIndex.Value);
        Player.Current.Save(true);
        Reload();
        Assert.Equal("""{"bb":"{\"open\":0}","after":{"cnd":{"cmp":true}}}""", Door.Serialize().ToJson());
        Assert.Equal(0, Door.ActivePageIndex.Value);
    }

    [PlayTest]
    public void Saved_state_that_no_longer_fits_is_skipped_and_unknown_events_are_kept()
    {
        Open($"{{ graph: {Plain} }}");
        Door.Set("open", 5);
        EventsController.Current.DeserializeScene(JsonObject.FromJson("""{"door":{"bb":"{\"gone\":1}","old-page":{"cnd":{}}},"well":{"bb":"{\"n\":2}"}}"""));
        Assert.Equal((0, true), ((int)Door.Get("open").Value, EventsController.Current.SerializeScene().ContainsKey("well")));
    }

    [PlayTest]
    public void Twenty_trips_between_two_scenes_lose_nothing_and_leave_nothing_behind()
    {
        const string leave = "{ graph: { nodes: [ !OnInteract {}, !AddToVariable { Variable: $open }, !AddToVariable { Variable: $trips }, !SceneGoTo { Scene: THERE }, !FinishInteraction {} ] } }";
        Open($"{{ conditions: !ConditionEventPage {{ EventRef: door, PageMask: 0 }} }}, {leave.Replace("THERE", "mine")}", "EventTimer: { timer: { duration: 5000 } }",
            $"Event: {{ guid: exit, serializeBlackboard: true, variables: {{ open: 0 }}, pages: [ {leave.Replace("THERE", "farm")} ] }}");
        EventsController.Blackboard.Set("trips", 0);
        var firstDoor = StartDoorTimer();
        for (var trip = 0; trip < 40; trip++)
        {
            Event.Events[0].Activate(null);
            WaitForLoad();
            Assert.Equal(trip % 2 == 0 ? "exit" : "door", Assert.Single(Event.Events).GUID);
        }
        Assert.Equal((20, 40), ((int)Door.Get("open").Value, (int)EventsController.Blackboard.Get("trips").Value));
        Assert.True(Door.SceneObject.Get<EventTimer>().IsActive);
        Assert.Equal(40, log.FindAll(line => line == "activated").Count);
        AssertPlayerIsFree();
        GC.Collect();
        Assert.False(firstDoor.IsAlive);
    }

    // A method of its own, because a temporary of the test's method could keep the door alive.
    [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
    static WeakReference StartDoorTimer()
    {
        Door.SceneObject.Get<EventTimer>().StartTimer();
        return new(Door);
    }
}
