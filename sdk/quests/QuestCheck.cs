namespace Vantor.SDK;

/// <summary>Finds quests that could never be given or finished. A quest that waits for an unknown one is reported when it is read.</summary>
sealed class QuestCheck : ContentCheck
{
    public override string Rule => "No quest waits for itself, every quest has acts, and their objectives are complete.";

    public override void Run(ContentReport report)
    {
        var cleared = new HashSet<QuestData>();
        foreach (var (path, quest) in report.AssetsOf<QuestData>())
        {
            if (quest.Owner == null)
            {
                report.Add(path, "no quest database has this quest among its entries");
                continue;
            }
            if (FindCircle(quest, [], cleared) is { } circle && circle[0] == quest)
                report.Add(path, quest, "after", $"these quests wait for each other: {string.Join(" > ", circle)}");
            if (quest.Holder == null)
                report.Add(path, quest, "category", "this quest has no acts: give it a category with a script, or a script of its own");
        }
        report.ForEach<QuestLogic>((path, objective) =>
        {
            if (objective.GetObjectivesCorrect() is { Length: > 0 } problem)
                report.Add(path, objective, "", problem);
        });
    }

    /// <summary>Returns a chain of required quests that ends where it begins, or null.</summary>
    static List<QuestData> FindCircle(QuestData quest, List<QuestData> chain, HashSet<QuestData> cleared)
    {
        if (quest == null || cleared.Contains(quest))
            return null;
        if (chain.IndexOf(quest) is >= 0 and var first)
            return [.. chain[first..], quest];
        foreach (var required in quest.RequiredQuests)
            if (FindCircle(required, [.. chain, quest], cleared) is { } circle)
                return circle;
        cleared.Add(quest);
        return null;
    }
}
