/*
 * Searches the objectives of the running quests for one whose target scene is reached through
 * Scene, and repeats the search whenever a scene has loaded or a quest begins or changes stage.
 */
namespace Vantor.SDK;

/// <summary>True while the way to the scene of some current objective leads through a scene.</summary>
public class ConditionDoorGotQuest : Condition
{
    [Description("it is true when the way to a quest's scene leads through this one")] public string Scene = "";

    public bool NeedPath(string currentScene)
    {
        // Without a current quest manager the loop gets an empty list and the result is false.
        // Objectives without a target scene are passed over, and the first fitting path ends the
        // search.
        foreach (var (_, _, line) in QuestManager.Current != null ? QuestManager.Current.GetAllObjectives() : [])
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
        // Gives the condition its value at once, before any of the events above is raised.
        Evaluate();
    }

    protected override void OnDeInit()
    {
        PlayerSceneManager.OnLoadEnd -= OnLoadEnd;
        QuestManager.OnQuestBegin -= OnQuestBegin;
        QuestManager.OnQuestStage -= OnQuestStage;
    }

    void OnLoadEnd(string sceneName) => Evaluate();

    void OnQuestBegin(QuestActionsOrder order, bool isFirst) => Evaluate();

    void OnQuestStage(QuestActionsOrder order, QuestActions act) => Evaluate();

    /// <summary>
    /// Paths start at the main scene, which is why a scene load can change the answer.
    /// </summary>
    void Evaluate() => IsTrue = NeedPath(SceneData.GetMainScene().Name);
}
