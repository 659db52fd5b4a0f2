namespace Vantor.SDK;

public static class ExQuestLogicScenes
{
    /// <summary>Whether the objective names a scene. The name may be empty.</summary>
    public static bool GetTargetScene(this QuestLogic objective, out string scene)
    {
        scene = (objective as IQuestLogicScene)?.TargetScene;
        return objective is IQuestLogicScene;
    }
}
