namespace Vantor.SDK;

/// <summary>A named period of the game. Its moments come from the remote configuration, or else from the defaults here.</summary>
public class SeasonData
{
    [Stored, Description("the season stays closed until they are met")] UnlockCondition conditions;
    [Stored] string name = "";
    [Stored, Description("the build parameter that is present while the season is open")] string bundleParameter = "";
    [Stored, Description("free keys for other code")] string[] bonuses = [];
    [Stored, Id(typeof(QuestDatabase)), Description("the quest that begins when the season opens")] int openingQuest = -1;
    [Stored, Id(typeof(QuestDatabase)), Description("the quest that begins when the season closes")] int closingQuest = -1;
    [Stored, Description("the default moment, in seconds since 1970")] long unixOpening, unixClosing;
    [Stored, Description("the key of the remote value that replaces the default moment")] string openingKey = "", closingKey = "";

    public UnlockCondition Conditions => conditions;
    public string Name => name;
    public string BundleParameter => bundleParameter;
    public string[] Bonuses => bonuses;
    public QuestData OpeningQuest => QuestDatabase.Get(openingQuest);
    public QuestData ClosingQuest => QuestDatabase.Get(closingQuest);
    public long UnixOpening => unixOpening;
    public long UnixClosing => unixClosing;
    public string OpeningKey => openingKey;
    public string ClosingKey => closingKey;
}
