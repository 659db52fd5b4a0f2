namespace Vantor.SDK;

/// <summary>True while the way to the scene of some current objective leads through a scene.</summary>
public class ConditionDoorGotQuest : Condition
{
    [Description("it is true when the way to a quest's scene leads through this one")] public string Scene = "";

    public bool NeedPath(string currentScene)
    {
        foreach (var list in QuestManager.Current != null ? QuestManager.Current.AllQuests : [])
            foreach (var order in list.GetCurrents())
                foreach (var line in CurrentObjectives(order))
                    if (line.Owner.GetTargetScene(out var target) && !string.IsNullOrEmpty(target)
                        && SceneConnectionSettings.Instance.FindPath(currentScene, target) is { } path && path.Scenes.Contains(Scene))
                        return true;
        return false;
    }

    protected override void OnInit()
    {
        PlayerSceneManager.OnLoadEnd += OnLoadEnd;
        QuestManager.OnQuestBegin += OnQuestBegin;
        QuestManager.OnQuestStage += OnQuestStage;
        Evaluate();
    }

    protected override void OnDeInit()
    {
        PlayerSceneManager.OnLoadEnd -= OnLoadEnd;
        QuestManager.OnQuestBegin -= OnQuestBegin;
        QuestManager.OnQuestStage -= OnQuestStage;
    }

    /// <summary>Returns the lines of the first act, from the current one on, that has any.</summary>
    static List<QuestActions.Objective> CurrentObjectives(QuestActionsOrder order)
    {
        for (var i = Math.Max(order.ActiveIndex, 0); i < order.Acts.Count; i++)
            if (order.Acts[i].GetObjectives() is { Count: > 0 } lines)
                return lines;
        return [];
    }

    void OnLoadEnd(string sceneName) => Evaluate();

    void OnQuestBegin(QuestActionsOrder order, bool isFirst) => Evaluate();

    void OnQuestStage(QuestActionsOrder order, QuestActions act) => Evaluate();

    void Evaluate() => IsTrue = NeedPath(SceneData.GetMainScene().Name);
}
