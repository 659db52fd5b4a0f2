using Vantor.SDK.States;

namespace Cloverfold.Tests;

public class StateMachineTests
{
    public class Cook : DataAsset, IUseSMCondition, IUseSMCounter
    {
        public StateMachine Machine;
        public int Rings, Eggs;

        public event Action OnCallSMCheck;
        public event Action<string> OnConditionComplete, OnAddCountSM, OnResetCountSM;

        public string GetCurrentState() => Machine.currentState.name;
        public void Ring() => Rings++;
        public int CountEggs() => Eggs;
        public long BakingTime() => 60;
        public void Look() => OnCallSMCheck?.Invoke();
        public void Done(string key) => OnConditionComplete?.Invoke(key);
        public void Add(string key) => OnAddCountSM?.Invoke(key);
        public void Reset(string key) => OnResetCountSM?.Invoke(key);
    }

    public class Panel : WindowBase;

    static Cook Start(string states, string more = "", string machine = "")
    {
        _ = new SceneObject("services", typeof(Delay), typeof(Clocks));
        Content.Write("kitchen.yaml", $"!StateMachineSettings\n{more}\nstates:\n{states}");
        Content.Write("cook.yaml", $$"""
            !Cook
            Machine: { config: kitchen, binder: { list: [{ key: bell, methodName: Ring }, { key: eggs, methodName: CountEggs }, { key: time, methodName: BakingTime }] }{{machine}} }
            """);
        var cook = AssetStore.Load<Cook>("cook");
        Assert.Empty(Content.Problems);
        cook.Machine.Init(cook, "");
        return cook;
    }

    [PlayTest]
    public void Routes_open_when_all_their_conditions_hold()
    {
        var cook = Start("""
            - name: Idle
              stateRoutes: [{ conditions: [!Counter { key: guest, maxCount: 2 }, !Trigger { key: bell }], target: Cooking }]
            - name: Cooking
              stateRoutes: [{ conditions: [!BindedCounter { key: eggs, maxCount: 3 }], target: Serving }, { conditions: [!Condition { key: burnt }], target: Idle }]
            - name: Serving
              stateRoutes: [{ target: Idle }]
            """);
        var visited = new List<string>();
        cook.Machine.OnStateChanged += (_, state) => visited.Add(state);

        cook.Add("guest");
        cook.Reset("guest");
        cook.Add("guest");
        cook.Add("dog");
        Assert.Equal("Idle", cook.GetCurrentState());
        Assert.Equal(0, cook.Rings);
        cook.Add("guest");
        Assert.Equal("Cooking", cook.GetCurrentState());
        Assert.Equal(1, cook.Rings);

        cook.Eggs = 3;
        cook.Machine.Stop();
        cook.Look();
        Assert.Equal("Cooking", cook.GetCurrentState());
        cook.Machine.Run();
        cook.Look();
        Assert.Equal(["Cooking", "Serving", "Idle"], visited);
    }

    [PlayTest]
    public void An_absolute_route_leads_away_from_every_state_but_its_own()
    {
        var cook = Start("""
            - name: Idle
            - name: Alarm
              stateRoutes: [{ conditions: [!Condition { key: calm }], target: Idle }]
            """, "absoluteRoutes: [{ conditions: [!Condition { key: fire }], target: Alarm }]");
        var changes = 0;
        cook.Machine.OnStateChanged += (_, _) => changes++;
        cook.Done("fire");
        Assert.Equal("Alarm", cook.GetCurrentState());
        cook.Done("calm");
        Assert.Equal("Idle", cook.GetCurrentState());
        Assert.Equal(2, changes);
    }

    [PlayTest]
    [InlineData(false, 5)]
    [InlineData(true, 10)]
    public void An_absolute_route_enters_its_own_state_again_only_when_allowed(bool isAllowed, int secondsLeft)
    {
        var cook = Start("""
            - name: Idle
            - name: Alarm
              stateRoutes: [{ conditions: [!Timer { timer: 10 }], target: Idle }]
            """, $"absRouteReactivateState: {isAllowed}\nabsoluteRoutes: [{{ conditions: [!Condition {{ key: fire }}], target: Alarm }}]");
        cook.Done("fire");
        Play.Wait(5.2f);
        cook.Done("fire");
        Assert.Equal(secondsLeft, cook.Machine.GetTimer());
    }

    [PlayTest]
    public void A_timer_ends_on_time_also_after_a_restart()
    {
        const string states = """
            - name: Idle
              stateRoutes: [{ conditions: [!Condition { key: start }], target: Baking }]
            - name: Baking
              stateRoutes: [{ conditions: [!Timer { timer: 60 }, !Counter { maxCount: 1 }], target: Idle }, { conditions: [!BindedTimer { key: time }], target: Done }]
            - name: Done
            """;
        var cook = Start(states);
        Assert.Equal(-1, cook.Machine.GetTimer());
        cook.Done("start");
        Play.Wait(50.5f);
        Assert.Equal(10, cook.Machine.GetTimer());
        var saved = JsonObject.FromJson(cook.Machine.Serialize().ToJson());
        Assert.Equal("Baking", saved["state"]);

        var other = EngineObject.Clone(cook);
        cook.Machine.DeInit();
        other.Machine.Init(other, "Idle");
        other.Machine.Deserialize(new() { ["state"] = "Gone" });
        Assert.Equal("Idle", other.GetCurrentState());
        other.Machine.Deserialize(saved);
        Assert.Equal("Baking", other.GetCurrentState());
        Play.Wait(8);
        Assert.Equal("Baking", other.GetCurrentState());
        Play.Wait(4);
        Assert.Equal("Done", other.GetCurrentState());
    }

    [PlayTest]
    public void A_ring_of_open_routes_does_not_hang_the_game()
    {
        var log = new List<string>();
        EngineLog.Written += (text, _, _) => log.Add(text);
        Start("""
            - { name: A, stateRoutes: [{ target: B }] }
            - { name: B, stateRoutes: [{ target: A }] }
            """);
        Assert.Contains("in circles", Assert.Single(log));
    }

    [PlayTest]
    public void A_switcher_follows_the_open_windows()
    {
        Content.Write("kitchen.yaml", """
            !StateMachineSettings
            states:
              - { name: Free, stateRoutes: [{ conditions: [!BindedCondition { key: open }], target: Busy }] }
              - { name: Busy, stateRoutes: [{ conditions: [!BindedCondition { key: closed }], target: Free }] }
            """);
        var bar = Written.Object("""
            ConditionSwitcher:
              ModeObjects: [{ ModeName: Free }, { ModeName: Busy }]
              logic: !OLC_OpenSecondaryUI { }
              stateMachine:
                config: kitchen
                binder: { list: [{ key: open, methodName: IsSecondaryUIOpened }, { key: closed, methodName: NotSecondaryUIOpened }] }
            """).Get<ConditionSwitcher>();
        Panel[] panels = [Window(WindowSettings.Secondary), Window(WindowSettings.Secondary), Window(WindowSettings.Normal)];
        var switches = 0;
        bar.OnSetMode += _ => switches++;

        panels[2].Open();
        Assert.Equal(0, bar.Mode);
        panels[0].Open();
        panels[1].Open();
        panels[0].Close();
        Assert.Equal(1, bar.Mode);
        bar.SceneObject.SetActive(false);
        panels[1].Close();
        Assert.Equal(1, bar.Mode);
        bar.SceneObject.SetActive(true);
        Assert.Equal(0, bar.Mode);
        Assert.Equal(2, switches);

        EngineObject.DestroyNow(bar.SceneObject);
        panels[0].Open();

        static Panel Window(WindowSettings settings)
        {
            var panel = new SceneObject("panel").Add<Panel>();
            panel.Settings = settings;
            return panel;
        }
    }

    [PlayTest]
    public void A_switcher_tells_whether_a_window_is_the_only_one()
    {
        Content.Write("kitchen.yaml", """
            !StateMachineSettings
            states:
              - { name: Other, stateRoutes: [{ conditions: [!BindedCondition { key: alone }], target: Alone }] }
              - { name: Alone, stateRoutes: [{ conditions: [!BindedCondition { key: other }], target: Other }] }
            """);
        var root = Written.Object("""
            ConditionSwitcher:
              ModeObjects: [{ ModeName: Other }, { ModeName: Alone }]
              logic: !OLC_OpenAloneUI { wnd: Book }
              stateMachine:
                config: kitchen
                binder: { list: [{ key: alone, methodName: IsAloneOpened }, { key: other, methodName: NotAloneOpened }] }
            children: { Book: { StateMachineTests.Panel: {} }, Lamp: { StateMachineTests.Panel: {} } }
            """);
        var (book, lamp) = (root.Transform.Find("Book").SceneObject.Get<Panel>(), root.Transform.Find("Lamp").SceneObject.Get<Panel>());
        var modes = "";
        foreach (var (window, opens) in new[] { (lamp, true), (book, true), (lamp, false), (lamp, true), (lamp, false), (book, false) })
        {
            if (opens)
                window.Open();
            else
                window.Close();
            modes += root.Get<ConditionSwitcher>().Mode;
        }
        Assert.Equal("001010", modes);
    }
}
