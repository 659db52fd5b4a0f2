namespace Cloverfold.Bench;

/// <summary>30 running quests that count the same item, and 150 that wait for a level, a quest or a condition.</summary>
static class Quests
{
    const int Running = 30, Waiting = 150;
    const float delta = 1 / 60f;

    [Figure("180 quests: a quiet frame of the services", 10, "µs")]
    static double Frame()
    {
        Open();
        return 1e6 * Median.Run(2000, static () => GameLoop.Frame(delta));
    }

    [Figure("180 quests: bytes allocated in a quiet frame", 0, "B")]
    static double Bytes()
    {
        Open();
        return Median.Of(31, static () => Allocated.ByRun(1, static () => GameLoop.Frame(delta)));
    }

    [Figure("180 quests: one gained item that all 30 running ones count", 50, "µs")]
    static double Gain()
    {
        Open();
        var (wheat, reports) = (ItemDatabase.Get("wheat").ID, 0);
        QuestManager.OnQuestUpdateProgress += (_, _) => reports++;
        var time = Median.Run(2000, () => PlayerItems.Current.AddItem(wheat, 1, null, ProcessMethod.NoCheck, DisplayType.Hidden));
        return reports == 2000 * Running ? 1e6 * time : double.NaN;
    }

    [Figure("180 quests: reading the saved ones and beginning them again", 10, "ms")]
    static double Load()
    {
        var quests = Open();
        var saved = quests.Serialize().ToJson();
        var time = Median.Run(10, () =>
        {
            quests.Unload();
            quests.Deserialize(JsonObject.FromJson(saved));
            quests.IsEnabled = true;
        }, static () => GameLoop.Frame(delta));
        return quests.ActiveQuests.Count == Running ? 1000 * time : double.NaN;
    }

    static QuestManager Open()
    {
        var text = new System.Text.StringBuilder("!QuestDatabase\nexternalPackageKey: bench\ncategories: { Bench: { script: [ $goals, reward $collect ] } }\nentries:\n");
        string[] waits = ["level: 99", "after: [ q1 ]", "when: !ConditionQuestComplete { QuestId: q1 }"];
        for (var id = 1; id <= Running + Waiting; id++)
            text.Append($"  q{id}: {{ id: {id}, category: Bench, goals: [ get wheat 1000000 ], {(id > Running ? waits[id % 3] : "")} }}\n");

        // The quests lie in a folder of their own, which is open only while they are read.
        var folder = System.IO.Directory.CreateTempSubdirectory("cloverfold-data").FullName;
        System.IO.File.WriteAllText(System.IO.Path.Combine(folder, "quests.yaml"), text.ToString());
        System.IO.File.WriteAllText(System.IO.Path.Combine(folder, "lists.yaml"),
            "!ExternalQuests { Key: bench, Quests: [ { Quests: { categories: [ Bench ], MaxActive: 99, IgnoreCommonMaxCount: true } } ] }");
        _ = QuestDatabase.Instance;
        AssetStore.Open(folder);
        AssetStore.Load<QuestDatabase>("quests");
        AssetStore.Load<ExternalQuests>("lists").Register();
        AssetStore.Open(AppFiles.ContentFolder);
        System.IO.Directory.Delete(folder, recursive: true);

        var isLoaded = Player.OnLoadFinishedAsync();
        for (var i = 0; i < 90 || !isLoaded.IsCompleted; i++)
            GameLoop.Frame(delta);
        return QuestManager.Current;
    }
}
