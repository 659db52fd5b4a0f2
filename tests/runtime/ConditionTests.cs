/*
 * Covers conditions, unlock conditions and the periodic trigger, both made from yaml and made
 * directly. Switch and Countdown are sources whose value a test sets by hand, and Gate is an asset
 * with one field for each kind of object that yaml can name by class. A typical test loads or
 * creates a condition, subscribes to its event, calls Init and then compares the recorded changes.
 * Subscribing comes before Init where Init itself may raise the event. Tests that depend on time
 * call StartServices first and then move on with Play.Wait or by changing the clock.
 */
namespace Cloverfold.Tests;

public class ConditionTests
{
    /// <summary>
    /// IsOn is the stored input and IsTrue the published result. Turn sets both at once, whereas a
    /// value written to IsOn, by yaml or by a test, counts only from the next Init.
    /// </summary>
    public class Switch : ConditionSerializable
    {
        public bool IsOn;

        protected override void OnInit() => IsTrue = IsOn;
        protected override void OnDeInit() { }
        public void Turn(bool on) => IsTrue = IsOn = on;
        public override JsonObject Serialize() => new() { ["on"] = IsOn };
        public override void Deserialize(JsonObject _data) => Turn(_data.Get("on", false));
    }

    public class OpenGate : Request<OpenGate>
    {
        public int Width;
    }

    public class Gate : DataAsset
    {
        public ICondition Condition;
        public IUnlockCondition Lock;
        public IActionTrigger Trigger;
        public Sender Sender;
        public IRequest Request;
    }

    /// <summary>
    /// Says no to the first two checks and yes to the third, because Asked is raised before it is
    /// compared with Left.
    /// </summary>
    class Countdown : UnlockCondition
    {
        public int Asked, Left = 2;
        public void Step() => TryUnlock();
        /// <summary>
        /// The single = is meant: it locks the condition again and makes Init return false. If the
        /// base returns false, the assignment is skipped.
        /// </summary>
        public override bool Init(object _owner) => base.Init(_owner) && (isUnlocked = false);
        protected override bool CheckUnlocked(bool _showLockMessage) => ++Asked > Left;
    }

    /// <summary>
    /// The list goes on filling after it is returned, with one entry for each event, holding the
    /// value at that moment.
    /// </summary>
    static List<bool> Changes(ICondition condition)
    {
        var changes = new List<bool>();
        condition.OnChanged += sender => changes.Add(sender.IsTrue);
        return changes;
    }

    [PlayTest]
    public void Designers_make_conditions_triggers_senders_and_requests_by_class_name()
    {
        // The misspelt !Swich is on the fourth line of the file. It must be reported with that
        // position and a mention of Switch, and be left out, while the rest of the asset still
        // loads.
        Content.Write("gate.yaml", """
            !Gate
            Condition: !ConditionList
              any: true
              conditions: [!ConditionNot { condition: !Switch { IsOn: true } }, !Swich { }, !Switch { IsOn: true }]
            Lock: !UnlockICondition { Condition: !ConditionNot { condition: !Switch { } } }
            Trigger: !ActionTriggerTimePeriod { triggerEverySeconds: 60 }
            Sender: { tags: [!SenderEnumTag { Tag: UI }, !PreferredHandlerTag { HandlerType: ConditionTests.Gate }] }
            Request: !OpenGate { Width: 3 }
            """);
        var gate = AssetStore.Load<Gate>("gate");

        var problem = Assert.Single(Content.Problems);
        Assert.Contains("gate.yaml:4", problem);
        Assert.Contains("Switch", problem);

        // Two conditions remain, so index 1 is the last Switch. The negated one is false, so with
        // "any" the list is true only as long as that Switch is on.
        var list = Assert.IsType<ConditionList>(gate.Condition);
        list.Init();
        Assert.True(list.IsTrue);
        ((Switch)list.Conditions[1]).Turn(false);
        Assert.False(list.IsTrue);
        // The keys are positions in the list. Entry 0 holds the state of the Switch inside the
        // ConditionNot, so it says true although the negation is false.
        Assert.Equal("""{"0":{"on":true},"1":{"on":false}}""", list.Serialize().ToJson());
        list.Deserialize(JsonObject.FromJson("""{"0":{"on":true},"1":{"on":true}}"""));
        Assert.True(list.IsTrue);

        Assert.True(gate.Lock.InitWithDebug(this, "tests"));
        Assert.Equal(60, ((ActionTriggerTimePeriod)gate.Trigger).TriggerInterval);
        Assert.True(gate.Sender.IsMatch(new SenderEnumTag(SenderEnum.UI)));
        Assert.Equal(typeof(Gate), gate.Sender.FindTag<PreferredHandlerTag>().HandlerType.Type);
        Assert.Equal(3, ((OpenGate)gate.Request).Width);
    }

    [Fact]
    public void Init_tells_of_a_true_value_and_of_a_lost_one()
    {
        var condition = new Switch();
        var changes = Changes(condition);
        condition.Init();
        Assert.Empty(changes);
        condition.Turn(true);
        condition.Turn(true);
        // Init reports a true value again even if nothing changed, which gives the second true.
        // False is reported only when it replaces true, so the first Init above was silent.
        condition.Init();
        condition.IsOn = false;
        condition.Init();
        Assert.Equal([true, true, false], changes);
    }

    [PlayTest]
    public void A_delayed_condition_misses_what_changes_back_in_time()
    {
        StartServices();
        Content.Write("late.yaml", "!Gate\nCondition: !ConditionDelay { DelayTrue: 2, condition: !Switch { } }\n");
        var late = (ConditionDelay)AssetStore.Load<Gate>("late").Condition;
        var source = (Switch)late.Condition;
        var changes = Changes(late);
        late.Init();

        // True lasts for one second, less than the delay of two, so neither the rise nor the fall
        // may be reported.
        source.Turn(true);
        Play.Wait(1);
        source.Turn(false);
        Play.Wait(2);
        Assert.Empty(changes);

        source.Turn(true);
        // The waits of 1.8 and 0.4 seconds lie on both sides of the two-second delay.
        Play.Wait(1.8f);
        Assert.Empty(changes);
        Play.Wait(0.4f);
        Assert.Equal([true], changes);

        // A change that was pending at DeInit must not override the value after the next Init.
        source.Turn(false);
        late.DeInit();
        // Writing the field raises no event, so the new value can reach the delayed condition only
        // through Init.
        source.IsOn = true;
        late.Init();
        Play.Wait(0.2f);
        Assert.True(late.IsTrue);
    }

    [PlayTest]
    public void An_object_shows_itself_again_when_its_condition_comes_true()
    {
        Content.Write("sign.yaml", "OnCondition: { condition: !ConditionNot { condition: !Switch { IsOn: true } } }\n");
        var sign = AssetStore.Load<SceneObject>("sign").Clone(null, active: true);
        Assert.False(sign.ActiveSelf);
        // The condition is reached through the stored field. Turning its Switch off makes the
        // negation true, which must show the object although it is inactive at that time.
        var not = (ConditionNot)StoredFields.Find(typeof(OnCondition), "condition").Get(sign.Get<OnCondition>());
        ((Switch)not.Condition).Turn(false);
        Assert.True(sign.ActiveSelf);
        // The change after this must pass without an exception, even though the object that
        // reacted to the condition is gone.
        EngineObject.DestroyNow(sign);
        ((Switch)not.Condition).Turn(true);
    }

    [PlayTest]
    public void The_main_scene_decides_a_scene_condition()
    {
        Content.Open("scenes/farm.yaml", "children: { Data: { SceneData: { key: f } } }\n", "scenes/mine.yaml", "children: { Data: { SceneData: { key: m } } }\n",
            "gate.yaml", "!Gate\nCondition: !ConditionScene { SceneName: mine }\n");
        var condition = AssetStore.Load<Gate>("gate").Condition;
        var changes = Changes(condition);
        condition.Init();
        // Loading farm keeps the value false and is not reported. Mine gives true, farm gives
        // false, and the last load comes after DeInit and must go unnoticed.
        SceneStore.Load("farm");
        Assert.Empty(changes);
        SceneStore.Load("mine");
        SceneStore.Load("farm");
        condition.DeInit();
        SceneStore.Load("mine");
        Assert.Equal([true, false], changes);
    }

    [PlayTest]
    public void Content_is_there_once_nothing_is_left_to_download()
    {
        StartServices();
        Content.Write("remote/castle.yaml", "!Gate\nLock: ~\n");
        Content.Write("catalogue.yaml", "!ContentCatalogue\nremote: [remote]\nlabels: { castle: [remote/castle] }\n");
        Content.Write("there.yaml", "!Gate\nCondition: !ConditionAddressable { retryDelay: 5, assetLabels: [castle] }\n");
        var condition = AssetStore.Load<Gate>("there").Condition;
        condition.Init();
        Play.Wait(1);
        Assert.False(condition.IsTrue);

        // The download does not wake the condition; it looks again after its retryDelay of 5
        // seconds. Four seconds after Init it is still false, and after seven it is true.
        ContentStore.Download("castle");
        Play.Wait(3);
        Assert.False(condition.IsTrue);
        Play.Wait(3);
        Assert.True(condition.IsTrue);
    }

    [Fact]
    public void An_unlock_condition_stays_unlocked()
    {
        var countdown = new Countdown();
        var told = 0;
        countdown.OnUnlocked += () => told++;
        Assert.False(countdown.InitWithDebug("door"));
        Assert.Equal("door", countdown.Caller);
        countdown.Step();
        countdown.Step();
        Assert.Equal(0, told);
        countdown.Step();
        Assert.Equal(1, told);
        Assert.True(countdown.IsUnlocked(true));
        // Three steps made three checks. Neither InitWithDebug nor IsUnlocked added one, so an
        // unlocked condition is not checked again.
        Assert.Equal(3, countdown.Asked);
    }

    [PlayTest]
    [InlineData(59, 0)]
    [InlineData(60, 1)]
    public void A_periodic_trigger_goes_off_in_the_second_when_its_period_is_over(int passed, int expected)
    {
        StartServices();
        var trigger = new ActionTriggerTimePeriod();
        StoredFields.FromJson("""{"triggerEverySeconds":60}""", trigger);
        trigger.Deserialize(new() { ["ltt"] = (Clocks.time - passed).ToString() });
        var count = 0;
        // Init itself raises the event for a period that is already over, so the handler has to be
        // added before it.
        trigger.OnTriggered += () => count++;
        trigger.Init();
        Assert.Equal(expected, count);
    }

    [PlayTest]
    public void A_periodic_trigger_goes_off_once_for_all_periods_missed()
    {
        StartServices();
        var trigger = new ActionTriggerTimePeriod();
        StoredFields.FromJson("""{"triggerEverySeconds":60}""", trigger);
        // 7200 seconds are 120 periods, yet only one event is due. The saved time then becomes the
        // present, not the end of the last full period.
        trigger.Deserialize(new() { ["ltt"] = (Clocks.time - 7200).ToString() });
        var raised = 0;
        trigger.OnTriggered += () => raised++;
        trigger.Init();
        Assert.Equal(1, raised);
        Assert.Equal(Clocks.time.ToString(), trigger.Serialize()["ltt"]);

        Play.Wait(58);
        Assert.Equal(1, raised);
        // Reset starts the period anew: 116 seconds after Init there is still no second event, and
        // it comes within the next 4, when 60 have passed since Reset.
        trigger.Reset();
        Play.Wait(58);
        Assert.Equal(1, raised);
        Play.Wait(4);
        Assert.Equal(2, raised);
    }

    [PlayTest]
    public void A_periodic_trigger_tells_how_long_it_waits_after_the_clock_was_set_back()
    {
        StartServices();
        var trigger = new ActionTriggerTimePeriod();
        StoredFields.FromJson("""{"triggerEverySeconds":86400}""", trigger);
        trigger.Init();
        var raised = 0;
        trigger.OnTriggered += () => raised++;
        FrameTime.UtcNow -= TimeSpan.FromHours(1);
        Play.Frames(1);
        // One hour back and 24.5 forward leave the clock 23.5 hours after the start, short of the
        // period of 24, so nothing may be raised yet.
        FrameTime.UtcNow += TimeSpan.FromHours(24.5);
        Play.Frames(1);
        // Jumps to one second before the end that the trigger itself announces, which ties
        // SecondsLeft to the moment of the event.
        FrameTime.UtcNow += TimeSpan.FromSeconds(trigger.SecondsLeft - 1);
        Play.Frames(1);
        Assert.Equal((1, 0), (trigger.SecondsLeft, raised));
        Play.Wait(1.1f);
        Assert.Equal(1, raised);
    }
}
