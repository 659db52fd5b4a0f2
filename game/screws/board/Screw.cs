namespace Vantor.Game;

/// <summary>A screw. It holds the plates that it pierces and is in the way of all others.</summary>
public class Screw : GameUnit
{
    const float FlightSeconds = 0.18f;

    static Screw current;

    [Stored, Description("played forward to lift the screw and backward to lower it")] TweenBase[] tweeners = [];
    [Stored, Description("shown while the screwdriver waits")] SceneObject light;
    [Stored, Description("the shape that plates catch on")] Shape2D emptyHoleCollider;
    [Stored, MayBeLeftOut, Description("the pictures, which fly after the screw when it moves")] Transform view;

    readonly List<Shape2D> ignored = [];

    /// <summary>The selected screw, which is lifted. Setting the selected one again lowers it and selects nothing.</summary>
    public static Screw Current
    {
        get => current;
        set
        {
            if (current != null)
                current.PullDown();
            current = value == current ? null : value;
            if (current != null)
                current.PullUp();
        }
    }

    public virtual void PullUp()
    {
        if (!SceneObject.ActiveInTree)
            return;
        Transform.MoveToLast();
        foreach (var tween in tweeners)
            if (tween != null)
                tween.PlayForward();
    }

    public virtual void PullDown()
    {
        if (!SceneObject.ActiveInTree)
            return;
        foreach (var tween in tweeners)
            if (tween != null)
                tween.PlayReverse();
    }

    /// <summary>Puts the screw there at once. Its pictures follow in a short flight.</summary>
    public void MoveTo(Vector3 position)
    {
        var shownAt = view.Position;
        Transform.Position = position;
        view.Position = shownAt;
        Motion.KillAll(view);
        Motion.LocalMove(view, Vector3.Zero, FlightSeconds, Easing.Curve(EaseType.easeOutCubic));
    }

    /// <summary>Lets the screw pass through the plates that lie on the hole.</summary>
    public void IgnoreCollisions(HoleBase hole)
    {
        List<Shape2D> hits = [];
        World2D.At(hole.Point, hits);
        foreach (var hit in hits)
            if (hit.SceneObject.Get<Iron>() != null)
            {
                World2D.Ignore(emptyHoleCollider, hit);
                ignored.Add(hit);
            }
    }

    public void ResetIgnores()
    {
        foreach (var plate in ignored)
            World2D.Ignore(emptyHoleCollider, plate, false);
        ignored.Clear();
    }

    public void FlashingScrew() => light.SetActive(true);
    public void StopFlashingScrew() => light.SetActive(false);

    // A new screw turns itself into its hole.
    protected override void WhenCreated()
    {
        foreach (var tween in tweeners)
            if (tween != null)
                tween.ResetToEnd();
    }

    protected override void WhenStarted() => PullDown();
    protected override void WhenDisabled() => StopFlashingScrew();
}
