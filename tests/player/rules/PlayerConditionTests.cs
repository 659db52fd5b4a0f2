namespace Cloverfold.Tests;

public class PlayerConditionTests
{
    /// <summary>A condition that only the test's code can unlock.</summary>
    public class Latch : UnlockConditionPlayer
    {
        public static Latch Last;
        public bool IsOpen;

        public override bool Init(Player _player)
        {
            base.Init(_player);
            Last = this;
            return isUnlocked = IsOpen;
        }

        public void Open()
        {
            IsOpen = true;
            TryUnlock();
        }

        protected override bool CheckUnlocked(bool _showLockMessage)
        {
            if (!IsOpen && _showLockMessage)
                Messages.Show("locked", 1);
            return IsOpen;
        }
    }

    public class GateBell : SceneComponent
    {
        public static int Rings;
        public void Ring() => Rings++;
    }

    static Dictionary<string, string> Profile(int level) => new() { ["sver"] = "2", ["lvl"] = level.ToString(), ["sno"] = "4" };

    [PlayTest]
    public void What_a_level_unlocks_appears_the_moment_the_player_reaches_it()
    {
        Content.Open("mill.yaml", "OnCondition: { condition: !ConditionLevel { Level: 3 } }\n",
            "feast.yaml", "OnCondition: { condition: !ConditionSession { minSession: 5 } }\n");
        var before = AssetStore.Load<SceneObject>("mill").Clone(null);
        Assert.False(before.ActiveInTree);
        var player = StartPlayer(Profile(2));
        var (after, feast) = (AssetStore.Load<SceneObject>("mill").Clone(null), AssetStore.Load<SceneObject>("feast").Clone(null));
        Assert.Equal((false, false, true), (before.ActiveInTree, after.ActiveInTree, feast.ActiveInTree));

        // A friend's progress does not count.
        Player.Create().Load(Profile(30));
        Play.Frames(8);
        Assert.Equal((false, true), (before.ActiveInTree, feast.ActiveInTree));

        player.level = 3;
        Assert.Equal((true, true), (before.ActiveInTree, after.ActiveInTree));
        player.Unload();
        Assert.Equal((false, false, false), (before.ActiveInTree, after.ActiveInTree, feast.ActiveInTree));
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    public void An_unlocked_object_appears_after_the_load_and_tells_once()
    {
        Content.Open("gate.yaml", """
            OnUnlockConditions:
              condition: !UnlockConditionList { conditions: [ !UnlockConditionPlayer {}, !PlayerConditionTests.Latch {} ] }
              action: [ GateBell.Ring ]
            GateBell: {}
            """);
        var gate = AssetStore.Load<SceneObject>("gate").Clone(null);
        var player = StartPlayer(Profile(2));
        Assert.False(gate.ActiveInTree);
        Latch.Last.Open();
        Latch.Last.Open();
        Assert.Equal((true, 1), (gate.ActiveInTree, GateBell.Rings));

        player.Load();
        Play.Frames(2);
        Assert.False(gate.ActiveInTree);
        Play.Frames(8);
        Assert.Equal((true, 2), (gate.ActiveInTree, GateBell.Rings));
        Assert.Equal("", Content.Told);
    }

    [PlayTest]
    [InlineData("{}", true, 0)]
    [InlineData("{ any: true }", false, 0)]
    [InlineData("{ conditions: [ !Latch { IsOpen: true }, !Latch {}, !Latch {} ] }", false, 1)]
    [InlineData("{ any: true, conditions: [ !Latch {}, !Latch { IsOpen: true }, !Latch {} ] }", true, 0)]
    [InlineData("{ any: true, conditions: [ !Latch {}, !Latch {} ] }", false, 2)]
    public void A_list_needs_all_its_conditions_or_any(string list, bool isUnlocked, int messages)
    {
        Content.Open("door.yaml", "!Gate\nLock: !UnlockConditionList " + list.Replace("!Latch", "!PlayerConditionTests.Latch"));
        var door = AssetStore.Load<ConditionTests.Gate>("door").Lock;
        Assert.Equal("", Content.Told);
        Assert.Equal(isUnlocked, door.Init(null));
        var shown = 0;
        Messages.OnMessageShowRequested += (_, _) => shown++;
        Assert.Equal(isUnlocked, door.IsUnlocked(true));
        Assert.Equal(messages, shown);
    }

    [PlayTest(WithGameContent = true)]
    public void The_player_is_told_which_level_it_takes_and_a_trigger_hears_of_each()
    {
        var told = "";
        Messages.OnMessageShowRequested += (text, seconds) => told += $"{text} ({seconds} s)";
        Assert.True(ConditionDescriptions.Show(new ConditionLevel { Level = 7 }));
        Assert.Equal("You need level 7 (1 s)", told);

        var (trigger, heard) = (new PlayerLevelUpActionTrigger(), 0);
        trigger.OnTriggered += () => heard++;
        trigger.Init();
        Player.Current.level++;
        Player.Current.level++;
        trigger.DeInit();
        Player.Current.level++;
        Assert.Equal(2, heard);
    }
}
