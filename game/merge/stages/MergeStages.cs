namespace Vantor.Game;

/// <summary>What the lesson stages of the merge board share.</summary>
static class MergeStages
{
    /// <summary>The views of pieces among a stage's interface targets.</summary>
    public static List<UIBoardElement> TargetElements(this TutorialStage stage) =>
        stage.UITargets.ConvertAll(static target => target == null ? null : target.Get<UIBoardElement>()).FindAll(static view => view != null && view.Element != null);

    /// <summary>The states of the targets that are ready sources.</summary>
    public static List<ToolBoxState> TargetToolBoxes(this TutorialStage stage) =>
        stage.TargetElements().ConvertAll(static view => view.Element.StateAs<ToolBoxState>()).FindAll(static state => state != null);
}
