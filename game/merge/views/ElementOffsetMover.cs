/*
 * Drives a MoveTween that swings the picture between its rest position and a fixed distance
 * towards a target, until StopMove or disabling ends it.
 */
namespace Vantor.Game;

/// <summary>Lets the picture of a piece lean towards another piece and back.</summary>
[Needs(typeof(MoveTween))]
public class ElementOffsetMover : UIBoardElementComponent
{
    [Stored, Description("how far it leans")] float distance = 8;

    MoveTween _tweener;

    /// <param name="target">A position on the grid.</param>
    public void StartMove(Vector2 target)
    {
        var way = target - Owner.Position;
        // A way of (3, 4) becomes (0.6, 0.8) and, at distance 8, (4.8, 6.4). A target at the
        // piece's own position has no direction to normalize.
        Play(Vector3.Zero, way == Vector2.Zero ? Vector3.Zero : new Vector3(Vector2.Normalize(way) * distance, 0), TweenStyle.PingPong);
    }

    public void StopMove()
    {
        // Returns from the present offset, so the picture does not jump.
        if (_tweener.Enabled)
            Play(_tweener.value, Vector3.Zero, TweenStyle.Once);
    }

    protected override void WhenCreated() => _tweener = SceneObject.Get<MoveTween>();

    protected override void WhenDisabled()
    {
        // Back to rest, so that a reused view does not start out displaced.
        _tweener.Enabled = false;
        _tweener.value = Vector3.Zero;
    }

    void Play(Vector3 from, Vector3 to, TweenStyle style)
    {
        (_tweener.from, _tweener.to, _tweener.Style) = (from, to, style);
        _tweener.ResetToBeginning();
        _tweener.PlayForward();
    }
}
