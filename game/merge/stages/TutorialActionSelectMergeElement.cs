/*
 * Looks up one piece's view in a merge window, by cell or by kind, adds its scene object to
 * UITargets and reports the change. The stage completes at once in either case, so a missing
 * window, context or view just leaves the targets as they were.
 */
namespace Vantor.Game;

/// <summary>Adds the view of a piece to the interface targets.</summary>
public class TutorialActionSelectMergeElement : TutorialAction
{
    public enum ItemMode
    {
        Position = 0,
        Type = 1,
    }

    public ItemMode itemMode;
    public Int2 elementPosition;
    public ElementData elementData;
    [Description("false looks for a locked piece")] public bool isEnable = true;
    [Description("the class of the state that the piece must be in; may be left out")] public TypeSerialized state = new();
    [Description("left out, the first merge window")] public EntityData boardData;

    protected override void Begin()
    {
        var window = UIMerge.Find(boardData);
        if (window != null && window.Context != null && FindView(window) is var view && view != null)
        {
            UITargets.AddOnce<SceneObject>(view.SceneObject);
            TargetsChanged();
        }
        Complete();
    }

    protected override string Autoname() => $"Board Select: {(itemMode == ItemMode.Position ? elementPosition : elementData)}";

    /// <summary>
    /// By kind, the last matching view that is not yet a target is taken, so repeated stages with
    /// the same settings pick different pieces.
    /// </summary>
    UIBoardElement FindView(UIMerge window) => itemMode == ItemMode.Position
        ? window.UIBoard.ViewOf(window.Context.Board.GetItem(elementPosition))
        : window.UIBoard.Elements.Values.ToList().FindLast(view => Matches(view.Element) && !UITargets.Contains(view.SceneObject));

    /// <summary>
    /// A piece whose IsEnable and CanMove differ never matches, because both are compared with
    /// isEnable.
    /// </summary>
    bool Matches(IElement element) => element.Data == elementData && element.IsEnable == isEnable && element.CanMove == isEnable
        && (state.Type == null || element.StateAs<MergeElementState>()?.GetType() == state.Type);
}
