/*
 * Looks for pieces of the listed kinds on the board and, if there are none, waits for the first
 * one to be added. Finish then completes at once or, with setAsTarget, schedules SetTargets, which
 * adds the views to UITargets before completing. End drops the subscription and cancels a
 * scheduled call.
 */
namespace Vantor.Game;

/// <summary>Waits until a piece of some kinds is on a board, and may make it a target.</summary>
public class TutorialConditionWaitItemInBoard : TutorialCondition
{
    public enum ItemMode
    {
        Enabled = 0,
        Disabled = 1,
        Any = 2,
    }

    [Description("left out, the player's first board")] public EntityData mergeContext;
    [Description("the views of the pieces are added to the interface targets")] public bool setAsTarget;
    public ItemMode mode;
    [Stored, Description("the kinds")] List<ElementData> _data = [];

    Board _board;

    protected override void Begin()
    {
        var context = MergeContext.Find(mergeContext);
        if (context == null)
        {
            GiveUp("the player has no such merge board");
            return;
        }
        _board = context.Board;
        if (_board.ToList().FindAll(Matches) is { Count: > 0 } present)
            Finish(present);
        else
            _board.OnElementAdded += OnElementAdded;
    }

    protected override void End()
    {
        _board?.OnElementAdded -= OnElementAdded;
        Delay.CancelCallIn(this);
    }

    /// <summary>
    /// A piece with only one of IsEnable and CanMove set matches in mode Any alone. An empty list
    /// of kinds matches nothing.
    /// </summary>
    bool Matches(IElement element) => _data.Contains(element.Data) && mode switch
    {
        ItemMode.Enabled => element.IsEnable && element.CanMove,
        ItemMode.Disabled => !element.IsEnable && !element.CanMove,
        _ => true,
    };

    void OnElementAdded(IElement element)
    {
        if (!Matches(element))
            return;
        // With setAsTarget the stage completes later, so a second matching piece could otherwise
        // schedule another call in the meantime.
        _board.OnElementAdded -= OnElementAdded;
        Finish([element]);
    }

    // The view of a new piece may not exist before the next frame.
    void Finish(List<IElement> found)
    {
        if (setAsTarget)
            Delay.CallIn(() => SetTargets(found), 0f, this);
        else
            Complete();
    }

    void SetTargets(List<IElement> found)
    {
        var window = UIMerge.Find(mergeContext);
        // Pieces without a view are skipped, and the stage completes even if no target was added.
        foreach (var element in found)
            if (window != null && window.UIBoard.ViewOf(element) is var view && view != null)
                UITargets.Add(view.SceneObject);
        TargetsChanged();
        Complete();
    }
}
