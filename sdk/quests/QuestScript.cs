namespace Vantor.SDK;

/// <summary>Builds the template of a quest's acts from the script of its category and the quest's own steps.</summary>
static class QuestScript
{
    /// <summary>The step that ends one act and begins the next.</summary>
    const string NextAct = "then";

    /// <summary>Returns null when there is no script.</summary>
    public static SceneObject Build(QuestData quest)
    {
        if ((quest.script ?? quest.Settings.script) is not { } script)
            return null;
        var lists = new Dictionary<string, DataNode> { ["start"] = quest.start, ["goals"] = quest.goals, ["scene"] = quest.scene, ["finish"] = quest.finish };
        foreach (var steps in (DataNode[])[script, .. lists.Values])
            if (steps is { Kind: not DataKind.List })
                DataProblems.Report(steps, "steps are a list: write [ one, another ]");
        var texts = new Dictionary<string, string> { ["name"] = quest.ObjectName, ["giver"] = quest.giver.ToString(), ["collect"] = quest.collect.ToString() };

        // Mistakes in the shared steps are reported at the quest, which has filled in their blanks.
        var at = quest.script ?? quest.goals ?? script;
        var acts = new List<List<DataNode>> { new() };
        foreach (var step in StageScript.Fill(script, at, texts, lists).Entries)
            if (step.Value.Text == NextAct)
                acts.Add([]);
            else
                acts[^1].Add(step.Value);

        var actNodes = acts.ConvertAll(steps => StageScript.Map(at, nameof(QuestActions), nameof(QuestActions.Stages), StageScript.List(at, steps)));
        var order = StageScript.Map(at, null, nameof(QuestActionsOrder.Acts), StageScript.List(at, actNodes));
        var template = AssetStore.BuildTemplate(StageScript.Map(at, null, nameof(QuestActionsOrder), order));
        template.ObjectName = quest.ObjectName;
        // An act without steps stays, so that the acts have the same positions in all quests and versions.
        foreach (var act in template.Get<QuestActionsOrder>().Acts)
            act.Skip = act.Stages.Count == 0;
        return template;
    }
}
