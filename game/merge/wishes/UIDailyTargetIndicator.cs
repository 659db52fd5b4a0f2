/*
 * Switches its object on while at least one incomplete target is covered by the board. It follows
 * one board at a time and checks again after a load, after a task update, and when an element
 * there is added, removed or enabled.
 */
namespace Vantor.Game;

/// <summary>Shows its object while the board holds what an open target asks for. The object must be active in the data.</summary>
public class UIDailyTargetIndicator : SceneComponent
{
    Board _board;

    protected override void WhenCreated()
    {
        Player.OnLoadFinished += OnLoadFinished;
        Tasks.OnGlobalUpdate += Refresh;
        OnLoadFinished(Player.Current, false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        Tasks.OnGlobalUpdate -= Refresh;
        Follow(null);
    }

    void OnLoadFinished(Player player, bool isFirstLoad)
    {
        var context = MergeContext.Current;
        Follow(context == null ? null : context.Board);
        Refresh(null);
    }

    /// <summary>
    /// Detaches from the old board before attaching to the new one, so repeated loads leave just
    /// one set of handlers; null only detaches.
    /// </summary>
    void Follow(Board board)
    {
        _board?.OnElementAdded -= Refresh;
        _board?.OnElementRemoved -= Refresh;
        _board?.OnElementEnabled -= Refresh;
        _board = board;
        _board?.OnElementAdded += Refresh;
        _board?.OnElementRemoved += Refresh;
        _board?.OnElementEnabled += Refresh;
    }

    void Refresh(object cause)
    {
        var table = EntityDailyTargets.Current;
        SceneObject.SetActive(table != null && table.Quests.Exists(quest => !quest.IsComplete && table.IsOnBoard(quest)));
    }
}
