/*
 * Checks the text that tells a player which conditions are unmet, and which of them is shown. The
 * test writes language files, a list of descriptions and a locked door, initialises the language
 * and the condition, and then asks ConditionDescriptions for the text and to show. Level is met
 * only if Needed is 0, and LevelDescription records what was shown.
 */
namespace Cloverfold.Tests;

public class DescriptionTests
{
    public class Level : Condition
    {
        public int Needed;
        protected override void OnInit() => IsTrue = Needed == 0;
        protected override void OnDeInit() { }
    }

    public class LevelDescription : ConditionDescription<Level>
    {
        /// <summary>
        /// The test compares the whole list, so it must be empty when a case begins.
        /// </summary>
        public static readonly List<int> Shown = [];
        public override string GetDescription(Level _condition) => "level " + _condition.Needed;
        public override bool CanShow(Level _condition) => _condition.Needed > 5;
        public override void Show(Level _condition) => Shown.Add(_condition.Needed);
    }

    /// <summary>
    /// Has no description of its own and must be described as the ConditionList that it derives
    /// from.
    /// </summary>
    public class Silent : ConditionList;

    public class Door : DataAsset
    {
        public ICondition Condition;
    }

    /// <summary>
    /// Met conditions are left out and equal lines appear once. Only the first condition that can
    /// be shown is shown: level 3 is not above 5, so 7 is taken and 8 is not reached.
    /// </summary>
    [PlayTest]
    [InlineData("!ConditionList { conditions: [!Level {}, !Level { Needed: 3 }, !Level { Needed: 3 }, !Level { Needed: 7 }, !Level { Needed: 8 }] }",
        "level 3\nlevel 7\nlevel 8", 7)]
    [InlineData("!ConditionList { any: true, conditions: [!Level { Needed: 3 }, !Level { Needed: 4 }] }", "level 3\n or\nlevel 4", 0)]
    [InlineData("!ConditionList { conditions: [!Level {}] }", null, 0)]
    [InlineData("!ConditionNot { condition: !Level { Needed: 9 } }", "Not: level 9", 9)]
    [InlineData("!DescriptionTests.Silent { conditions: [!ConditionAddressable {}, !Level { Needed: 6 }] }", "level 6", 6)]
    [InlineData("!ConditionAddressable {}", null, 0)]
    public void A_player_is_told_what_is_missing_and_led_there(string condition, string text, int shown)
    {
        Content.Open("Languages/_LocalizationSettings.yaml", "!LocalizationSettings { SheetName: \"{0}\" }\n",
            "Languages/EN.csv", "condition_or,or\ncondition_not,Not: {0}\n",
            "ConditionDescriptions.yaml", "!ConditionDescriptions { descriptions: [!ConditionListDescription {}, !ConditionNotDescription {}, !LevelDescription {}] }\n",
            "door.yaml", $"!Door\nCondition: {condition}\n");
        Language.Init();
        var locked = AssetStore.Load<Door>("door").Condition;
        Assert.Equal("", Content.Told);
        locked.Init();

        Assert.Equal(text, ConditionDescriptions.GetDescription(locked));
        Assert.Equal(shown > 0, ConditionDescriptions.Show(locked));
        Assert.Equal(shown > 0 ? [shown] : Array.Empty<int>(), LevelDescription.Shown);
    }
}
