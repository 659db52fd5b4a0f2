namespace Cloverfold.Tests;

using System.Linq;

/// <summary>What the running quests ask of the player.</summary>
static class Goals
{
    public static IEnumerable<QuestActions.Objective> Open => QuestManager.Current.ActiveQuests
        .SelectMany(static run => run.Active == null ? [] : run.Active.GetObjectives()).Where(static line => !line.IsComplete);

    /// <summary>The open goals of a kind, each with the amount that it still lacks.</summary>
    public static List<(T Goal, double Missing)> Of<T>() where T : QuestLogic =>
        [.. Open.Where(static line => line.Owner is T).Select(static line => ((T)line.Owner, line.MaxProgress - line.Progress))];

    public static bool Ask<T>(Predicate<T> condition) where T : QuestLogic => Of<T>().Exists(open => condition(open.Goal));

    public static bool IsDone(string quest) => QuestManager.Current.IsComplete(Story.Quest(quest));

    public static string Text => string.Join("; ", Open.Select(static line => $"{line.Text} {line.Progress}/{line.MaxProgress}"));
}
