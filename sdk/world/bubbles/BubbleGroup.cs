namespace Vantor.SDK;

/// <summary>
/// The bubbles that one module shows over an object. They stand in a fan and follow the camera's zoom. The group destroys itself when its
/// last bubble is gone.
/// </summary>
public class BubbleGroup : SceneComponent
{
    public delegate (Vector2 Position, float Angle) PositionCalculator(int index, int count);

    // Groups that have lost their last bubble in this frame. They stay if they get a new one before the frame is drawn.
    static readonly List<BubbleGroup> emptied = [];

    readonly List<Bubble> bubbles = new(4);
    PositionCalculator positionCalculatorOverridden;
    Coroutine removeRoutine;
    (float Scale, Vector3 Offset) followed;
    bool requireUpdate, isDestroyed;

    public event Action<BubbleGroup> OnShow, OnHide, OnRemove;

    public BubbleNode Owner { get; internal set; }
    public object Key { get; internal set; }

    /// <summary>The node shows its group with the highest priority. Call <see cref="BubbleNode.UpdateVisibility"/> after a change.</summary>
    public int Priorty { get; set; }

    /// <summary>A removal is under way. Adding a bubble cancels it.</summary>
    public bool IsRemoved { get; private set; }

    public int Count => bubbles.Count;

    /// <summary>How far the group stands from its node, in the world's axes.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Adds a copy of the template. Returns null without a template.</summary>
    public T AddPrefab<T>(T template) where T : Bubble
    {
        if (template == null || isDestroyed)
            return null;
        var copy = template.SceneObject.Clone(Transform, active: false);
        copy.Transform.LocalPosition = Vector3.Zero;
        copy.Transform.LocalRotation = Quaternion.Identity;
        return AddExisting(copy.Get<T>());
    }

    public Bubble AddPrefab(BubbleType type) => AddPrefab<Bubble>(type);

    public T AddPrefab<T>(BubbleType type) where T : Bubble => AddPrefab(Owner.GetPrefab(type) as T);

    public T AddPrefab<T>() where T : Bubble => AddPrefab(Bubbles.GetPrefab<T>());

    /// <summary>Adopts a bubble and shows it.</summary>
    public T AddExisting<T>(T bubble) where T : Bubble
    {
        if (bubble == null || isDestroyed)
            return null;
        this.StopCoroutine(ref removeRoutine);
        IsRemoved = false;
        bubble.SceneObject.SetActive(false);
        bubble.Owner = this;
        if (bubble.Transform.Parent != Transform)
        {
            bubble.Transform.SetParent(Transform, false);
            bubble.Transform.LocalPosition = Vector3.Zero;
            bubble.Transform.LocalRotation = Quaternion.Identity;
        }
        bubbles.Add(bubble);
        bubble.OnRemove += () => Forget(bubble);
        bubble.Show();
        UpdatePositionsDelayed();
        return bubble;
    }

    /// <summary>The first bubble of that class that meets the condition, or null.</summary>
    public T GetBubble<T>(Predicate<T> condition = null) where T : Bubble
    {
        foreach (var bubble in bubbles)
            if (bubble is T found && found != null && (condition == null || condition(found)))
                return found;
        return null;
    }

    /// <summary>The group's own list, in the order of addition.</summary>
    public List<Bubble> GetBubbles() => bubbles;

    /// <summary>The bubbles of that class, the last added first.</summary>
    public List<T> GetBubbles<T>() where T : Bubble
    {
        var found = new List<T>();
        for (var i = bubbles.Count - 1; i >= 0; i--)
            if (bubbles[i] is T bubble && bubble != null)
                found.Add(bubble);
        return found;
    }

    /// <summary>Hides a bubble and then destroys it. Returns the routine that waits for this, or null when it happened at once.</summary>
    public Coroutine RemoveBubble(Bubble bubble, float delay = 0, bool updatePositions = true)
    {
        if (bubble == null)
            return null;
        if (bubble.IsActiveAndEnabled)
        {
            bubble.OnHide += Remove;
            if ((delay > 0 ? bubble.StartCoroutine(HideLater(bubble, delay)) : bubble.Hide()) is { } routine)
                return routine;
        }
        Remove();
        return null;

        void Remove()
        {
            bubble.OnHide -= Remove;
            if (!Forget(bubble))
                return;
            if (updatePositions)
                UpdatePositionsDelayed();
            bubble.RaiseRemove();
            Destroy(bubble.SceneObject);
        }
    }

    public void ClearBubbles()
    {
        for (var i = bubbles.Count - 1; i >= 0; i--)
            RemoveBubble(bubbles.Get(i));
    }

    /// <summary>Removes the bubbles one after another, then the group. Returns the routine that waits for this, or null when it happened at once.</summary>
    public Coroutine RemoveGroup(float delay = 0, float animationDelay = 0.1f)
    {
        if (isDestroyed)
            return null;
        IsRemoved = true;
        UpdatePositions();
        var isAnimated = false;
        foreach (var bubble in bubbles.ToArray())
            if (RemoveBubble(bubble, delay, false) != null)
            {
                isAnimated = true;
                delay += animationDelay;
            }
        if (isAnimated && IsActiveAndEnabled)
            return removeRoutine ??= StartCoroutine(DestroyWhenEmpty());
        RemoveGroupForced();
        return null;
    }

    /// <summary>Destroys the group and its bubbles at once, without animation.</summary>
    public void RemoveGroupForced()
    {
        if (isDestroyed)
            return;
        IsRemoved = isDestroyed = true;
        DestroyNow(SceneObject);
        Release();
    }

    /// <summary>Replaces the fan with another layout.</summary>
    public void SetBubblePositions(PositionCalculator calculator)
    {
        positionCalculatorOverridden = calculator;
        if (bubbles.Count > 0)
            UpdatePositionsDelayed();
    }

    public (Vector2 Position, float Angle) GetBubblePosition(int index, int count) =>
        positionCalculatorOverridden?.Invoke(index, count) ?? Bubbles.CalculateBubblePosition(index, count);

    /// <summary>Runs the pending layout pass, if there is one.</summary>
    public void UpdatePositions(bool forceInstant = false)
    {
        if (!requireUpdate)
            return;
        requireUpdate = false;
        bubbles.RemoveAll(static bubble => bubble == null);
        for (var i = bubbles.Count - 1; i >= 0; i--)
        {
            var (position, angle) = GetBubblePosition(i, bubbles.Count);
            if (forceInstant || !bubbles[i].IsActiveAndEnabled)
                bubbles[i].PlaceAt(position, angle);
            else
                bubbles[i].MoveTo(position, angle);
        }
    }

    /// <summary>Asks for one layout pass at the end of the frame, or when the group is shown next.</summary>
    public void UpdatePositionsDelayed() => requireUpdate = true;

    protected override void WhenEnabled()
    {
        FollowCamera();
        UpdatePositions(true);
        OnShow?.Invoke(this);
    }

    protected override void WhenDisabled()
    {
        OnHide?.Invoke(this);
        if (removeRoutine != null)
            RemoveGroupForced();
    }

    protected override void WhenDestroyed()
    {
        isDestroyed = true;
        Release();
    }

    protected override void AfterFrame()
    {
        UpdatePositions();
        FollowCamera();
    }

    /// <summary>Raises the removal events once. It also serves groups and bubbles that were never shown and so get no callbacks.</summary>
    internal void Release()
    {
        while (bubbles.Count > 0)
        {
            var bubble = bubbles[^1];
            bubbles.RemoveAt(bubbles.Count - 1);
            bubble.RaiseRemove();
        }
        var handlers = OnRemove;
        OnRemove = null;
        handlers?.Invoke(this);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start() => GameLoop.Add(FramePhase.Layout, -20, DestroyEmptied);

    static void DestroyEmptied()
    {
        while (emptied.Count > 0)
        {
            var group = emptied[^1];
            emptied.RemoveAt(emptied.Count - 1);
            if (group != null && group.Count == 0)
                group.RemoveGroupForced();
        }
    }

    static IEnumerator HideLater(Bubble bubble, float delay)
    {
        yield return Yield.Seconds(delay);
        if (bubble.Hide() is { } animation)
            yield return animation;
    }

    IEnumerator DestroyWhenEmpty()
    {
        while (bubbles.Count > 0)
            yield return null;
        RemoveGroupForced();
    }

    bool Forget(Bubble bubble)
    {
        if (!bubbles.Remove(bubble))
            return false;
        if (bubbles.Count == 0)
            emptied.Add(this);
        return true;
    }

    void FollowCamera()
    {
        if (!Bubbles.Exists)
            return;
        var (size, offset) = (Bubbles.GetBubblesScale(), Bubbles.GetDynamicOffset() + Offset);
        if (followed == (size, offset) && !Transform.Changed)
            return;
        followed = (size, offset);
        if (Transform.Parent is { } node)
        {
            var position = offset == Vector3.Zero ? offset : node.VectorToLocal(offset);
            if (position != Transform.LocalPosition)
                Transform.LocalPosition = position;
        }
        BubbleSize.Apply(Transform, size);
        Transform.Changed = false;
    }
}
