/*
 * Listens to the board's selection and completes when the selected piece is of the wanted kind,
 * which comes from targetData or, with useTutorialTarget, from the first target that shows a
 * piece.
 */
namespace Vantor.Game;

/// <summary>Waits until the player selects a piece.</summary>
public class TutorialConditionElementSelected : MergeWindowCondition
{
    [Description("the piece must be of the same kind as the first target")] public bool useTutorialTarget;
    [Description("left out, any change of the selection counts")] public ElementData targetData;
    public bool completeIfAlreadySelected;

    protected override void Listen()
    {
        Board.OnElementSelected += OnElementSelected;
        if (completeIfAlreadySelected && Board.SelectedElement != null)
            OnElementSelected(Board.SelectedElement);
    }

    protected override void StopListening() => Board.OnElementSelected -= OnElementSelected;

    void OnElementSelected(IElement element)
    {
        var wanted = targetData;
        // Existing targets override targetData. If none of them shows a piece, wanted becomes null
        // and any selection event completes the stage.
        if (useTutorialTarget && UITargets.Count > 0)
            wanted = this.TargetElements() is [var first, ..] ? first.Element.Data : null;
        if (wanted == null || element?.Data == wanted)
            Complete();
    }
}
