namespace Vantor.SDK;

/// <summary>What the lists at the root of a tree and the nested ones do alike.</summary>
public static class StageLists
{
    /// <summary>Makes the controller the owner of the stages, and removes those that are missing.</summary>
    public static void Link<T>(this ITutorialStageController controller, List<T> stages, Action<int> onMissing = null) where T : TutorialStage
    {
        for (var i = stages.Count - 1; i >= 0; i--)
        {
            if (stages[i] == null)
            {
                onMissing?.Invoke(i);
                stages.RemoveAt(i);
                continue;
            }
            stages[i].Owner = controller;
            (stages[i] as ITutorialStageController)?.RefreshLinks();
        }
    }

    /// <summary>The stages of a list and of all lists in it, each list before its own stages.</summary>
    public static IEnumerable<TutorialStage> AllStages(this ITutorialStageController controller)
    {
        foreach (TutorialStage stage in controller.GetStages())
        {
            if (stage == null)
                continue;
            yield return stage;
            if (stage is ITutorialStageController nested)
                foreach (var inner in nested.AllStages())
                    yield return inner;
        }
    }

    public static int SumCosts<T>(List<T> stages) where T : TutorialStage
    {
        var sum = 0;
        foreach (var stage in stages)
            if (stage != null)
                sum += stage.GetCost();
        return sum;
    }

    /// <summary>Lets the stages from that position on run again.</summary>
    public static void ResetFrom<T>(List<T> stages, int position) where T : TutorialStage
    {
        for (var i = position; i < stages.Count; i++)
            if (stages[i] != null)
                stages[i].ResetComplete();
    }

    /// <summary>Drops the restrictions and permissions that a list holds.</summary>
    public static void ReleaseCamera(this ITutorialStageController controller)
    {
        GameCamera.Unblock(controller);
        GameCamera.Disallow(controller);
    }
}
