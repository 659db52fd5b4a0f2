namespace Vantor.Game;

/// <summary>A plate. It stands still on two screws, swings on one and falls on none.</summary>
public abstract class BaseIron : SceneComponent
{
    const float SameHole = 0.05f, ReleaseForce = 5, StrikeImpulse = 8;

    /// <summary>The change of speed within one step from which a plate makes the sound of hitting a screw.</summary>
    const float ClankSpeed = 1.2f;

    /// <summary>A plate this far below the middle of its lid has left the screen, whatever the window's shape.</summary>
    const float LostDepth = 15;

    [Stored, Description("the drag of a plate on one screw, which otherwise has none; 0 leaves the drag to the body")] float swingDrag;

    readonly List<Hinge2D> joints = [];
    Vector2 lastVelocity;

    /// <summary>A plate has left the screen.</summary>
    public static event Action<BaseIron> OnIronDestroy;

    /// <summary>The markers of its holes. Each has the joint of the same index.</summary>
    public List<HoleInIron> holes { get; } = [];

    public Body2D rb { get; private set; }
    public bool isDead { get; set; }
    public bool isReady { get; private set; }
    public bool CanMove => rb.IsDynamic;
    public bool IsHeld => HeldCount() > 0;
    public bool IsOnBoard => SceneObject.ActiveInTree && !isDead;

    /// <summary>Gives the plate a hole over a hole of the board, and joins it there.</summary>
    public void AddHole(Hole hole)
    {
        var marker = ScrewGame.HoleInIronTemplate.SceneObject.Clone(Transform, position: hole.Transform.Position, rotation: Quaternion.Identity);
        marker.Transform.LocalScale = new(1 / Transform.LocalScale.X, 1 / Transform.LocalScale.Y, 1);
        holes.Add(marker.Get<HoleInIron>());
        Join(holes.Count - 1, hole);
    }

    public Hinge2D GetJoint(int index)
    {
        if (index >= joints.Count)
            joints.Add(SceneObject.Add<Hinge2D>());
        return joints[index];
    }

    /// <summary>Returns the index of the first marker within a squared distance of the hole, or -1.</summary>
    public int FindMarker(Hole hole, float squaredDistance)
    {
        for (var i = 0; i < holes.Count; i++)
            if (hole.IsNear(holes[i], squaredDistance))
                return i;
        return -1;
    }

    // A plate that has swung or slid may be screwed into any hole of the board, so it follows them all.
    public void OnHoleStateChange(HoleBase pHoleBase)
    {
        if (pHoleBase is not Hole hole || !isReady || hole.Transform.Parent != Transform.Parent)
            return;
        if (hole.IsFree)
        {
            foreach (var joint in joints)
                if (joint.Connected == hole.Body)
                    joint.Enabled = false;
        }
        else if (IsOnBoard && FindMarker(hole, SameHole) is >= 0 and var index)
            Join(index, hole);
        ChangeState();
    }

    /// <summary>Makes the plate static or dynamic by the number of screws that hold it.</summary>
    public void ChangeState()
    {
        if (!isReady)
            return;
        var held = HeldCount();
        var wasStatic = !rb.IsDynamic;
        rb.IsDynamic = held < 2;
        if (swingDrag > 0)
            rb.Drag = rb.AngularDrag = held == 1 ? swingDrag : 0;
        // The push topples a plate that stands upright on its last screw.
        if (wasStatic && rb.IsDynamic)
            rb.AddForce(Maths.Normalize(new Vector2(Dice.Value, Dice.Value)) * ReleaseForce);
    }

    public void GetStrike(Vector2 point)
    {
        if (rb != null)
            rb.AddImpulse(Maths.Normalize(new Vector2(Transform.Position.X, Transform.Position.Y) - point) * StrikeImpulse, point);
    }

    protected override void WhenCreated()
    {
        rb = SceneObject.Get<Body2D>();
        SceneObject.GetAll(joints);
        joints.ForEach(static joint => joint.Enabled = false);
        HoleBase.OnStateChangeGlobal += OnHoleStateChange;
    }

    protected override void WhenStarted() => StartCoroutine(GetReady());
    protected override void WhenEnabled() => lastVelocity = Vector2.Zero;
    protected override void WhenDestroyed() => HoleBase.OnStateChangeGlobal -= OnHoleStateChange;

    protected override void EveryStep()
    {
        var change = (rb.Velocity - lastVelocity).Length();
        lastVelocity = rb.Velocity;
        if (change > ClankSpeed)
            Sound.Play("IronHit", Math.Min(change / (4 * ClankSpeed), 1));
        LeaveIfLost();
    }

    // An undo can put a falling plate back at the screen's edge, where it leaves before any camera has seen it.
    internal void LeaveIfLost()
    {
        if (IsOnBoard && Transform.LocalPosition.Y < -LostDepth)
            WhenUnseen();
    }

    protected override void WhenUnseen()
    {
        if (IsHeld)
            return;
        isDead = true;
        OnIronDestroy?.Invoke(this);
        Sound.Play("IronFall");
        VibrationManager.Vibrate();
        SceneObject.SetActive(false);
    }

    IEnumerator GetReady()
    {
        yield return null;
        yield return null;
        isReady = true;
        ChangeState();
    }

    void Join(int index, Hole hole)
    {
        var joint = GetJoint(index);
        var anchor = holes[index].Transform.LocalPosition;
        (joint.Connected, joint.Anchor, joint.ConnectedAnchor, joint.Enabled) = (hole.Body, new(anchor.X, anchor.Y), Vector2.Zero, true);
    }

    int HeldCount() => joints.FindAll(static joint => joint.Enabled).Count;
}
