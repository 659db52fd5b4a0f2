using MultispacePosition = Vantor.SDK.GUIManager.MultispacePosition;

namespace Vantor.SDK;

/// <summary>
/// A burst of item icons that hop out of a source and are pulled to a destination, ever harder as they age. The end of a particle's life counts
/// as a hit, and each hit moves the item's counter by a step.
/// </summary>
[Needs(typeof(Particles))]
public class AttractedParticles : SpawnableProp, IDropAnimation
{
    const int MostSingleUnits = 10, LargestAmount = 2000;

    // With this many particles on screen already, a new burst has half of its particles.
    const float Crowd = 15;

    const float DelayUnit = 0.05f, ShortestDelay = 0.016f;

    static Particle[] buffer = new Particle[64];

    [Stored, Description("the delay between two particles in units of 0.05 s, over the progress of the emission")]
    Curve emissionDelayCurve = Curve.Constant(1);

    [Stored, Description("the share of the way left that a particle goes in 1/60 s, over its age")]
    Curve attractionPowerCurve = Curve.Constant(0.1f);

    [Stored, Description("where the curve is below 0, particles move away from the target; otherwise it is clamped to 0..1")]
    bool allowNegativeAttraction;

    [Stored, Description("the number of particles for amounts above 10, over the amount divided by 2000")]
    Curve amountToParticleCount = Curve.Constant(MostSingleUnits);

    [Stored, Description("a factor on the lifetime, over the distance to the destination as a share of the screen")]
    Curve distanceToLifetimeMultiplier = Curve.Constant(1);

    Phase phase;
    MultispacePosition from, to;
    CoordSpace currentSpace;
    List<Particles> systems;
    int currentParticleCount, targetParticleCount, emittedCount;
    int lastFrame;
    float emissionWait;
    bool emissionRoutineDone;

    Action onSpawn, onFinish;
    Action<bool> onHit;
    ResourceIndicator indicator;

    enum Phase { Idle, Flying, Delivering, Fading }

    public static event Action<AttractedParticles> OnAnimationBegin;

    /// <summary>Raised for each hit of any burst. The flag is true when no emitted particle is left.</summary>
    public static event Action<AttractedParticles, bool> OnAnimationHit;

    public static event Action<AttractedParticles> OnAnimationEnd;

    /// <inheritdoc cref="OnAnimationHit"/>
    public static event Action<AttractedParticles, bool> OnParticleHit
    {
        add => OnAnimationHit += value;
        remove => OnAnimationHit -= value;
    }

    /// <summary>The particles of all bursts that are under way.</summary>
    public static int totalParticles { get; private set; }

    public Particles ParticleSystem { get; private set; }
    public ItemData Item { get; private set; }
    public DropAnimator.Settings Settings { get; set; }

    public void Play(ItemData item, double count, DisplayType type, Transform from, Transform to, ResourceIndicator indicator)
    {
        // The counter must not give away what the level-up window is about to show.
        var total = item == null ? 0 : PlayerItems.Current.ItemCount(item) - PlayerExperience.PendingRewardEffect(item.ID);
        var steps = Play(item, count, from, to);
        if (indicator == null || phase == Phase.Idle)
            return;
        this.indicator = indicator;
        indicator.AnimationStart(this, total, steps);
    }

    /// <summary>Starts a burst and returns the number of its particles. Both transforms may be null.</summary>
    public int Play(ItemData item, double amount, Transform from, Transform to, Action onSpawn = null, Action<bool> onHit = null, Action onFinish = null) =>
        Play(item, amount, Follow(from), Follow(to), onSpawn, onHit, onFinish);

    public int Play(ItemData item, double amount, MultispacePosition from, MultispacePosition to, Action onSpawn = null, Action<bool> onHit = null,
        Action onFinish = null)
    {
        if (!IsActiveAndEnabled)
            return 0;
        Cleanup();
        Item = item;
        if (item != null)
            ParticleSystem.SetSprite(0, item.IconDrop);
        targetParticleCount = ParticleCountFor(Math.Abs(amount));
        totalParticles += targetParticleCount;
        (this.from, this.to) = (from, to);
        (this.onSpawn, this.onHit, this.onFinish) = (onSpawn, onHit, onFinish);
        (phase, lastFrame) = (Phase.Flying, FrameTime.Count);
        OnAnimationBegin?.Invoke(this);
        return targetParticleCount;
    }

    /// <summary>Starts a burst from the effect's own position. <paramref name="sizeFactor"/> has no effect.</summary>
    /// <param name="targetPosition">The destination in the world when there is no target. The origin means no destination.</param>
    /// <param name="onLastHit">Runs once, at the finish if no hit was the last.</param>
    public void Set(Transform target = null, Vector3 targetPosition = default, double amount = 0, Action onHit = null, Action onLastHit = null,
        Action onSpawn = null, float sizeFactor = 1, int itemId = -1)
    {
        var destination = target == null && targetPosition != Vector3.Zero
            ? new MultispacePosition(targetPosition, CoordSpace.WorldSpace)
            : Follow(target);
        Play(ItemDatabase.Get(itemId), amount, null, destination, onSpawn, Hit, LastHit);

        void Hit(bool isLast)
        {
            onHit?.Invoke();
            if (isLast)
                LastHit();
        }

        void LastHit()
        {
            var action = onLastHit;
            onLastHit = null;
            action?.Invoke();
        }
    }

    public override void Despawn()
    {
        Cleanup();
        base.Despawn();
        if (Settings is { Pooling: DropAnimator.PoolingMode.NotPooled })
            Destroy(SceneObject);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        ParticleSystem = SceneObject.Get<Particles>();
        systems = SceneObject.GetAllBelow<Particles>(true);
        currentSpace = GUIManager.GetSpace(Transform);
    }

    protected override void WhenParentChanged() => currentSpace = GUIManager.GetSpace(Transform);

    protected override void WhenDisabled() => Cleanup();

    protected override void EveryFrame()
    {
        // Nothing is emitted in the frame of the start, so the caller can still register with a counter and fill a layout.
        if (phase == Phase.Idle || lastFrame == FrameTime.Count)
            return;
        if (!emissionRoutineDone)
            Emit();
        if (phase == Phase.Flying)
            Fly();
        else if (phase == Phase.Delivering)
            Deliver();
        else if (phase == Phase.Fading && !systems.Exists(static system => system.IsAlive(false)))
            Despawn();
    }

    static MultispacePosition Follow(Transform target) => target == null ? null : new MultispacePosition(target);

    int ParticleCountFor(double amount)
    {
        if (amount <= MostSingleUnits)
            return (int)amount;
        var wanted = amountToParticleCount.Evaluate((float)(Math.Min(amount, LargestAmount) / LargestAmount));
        return Math.Max(1, (int)MathF.Ceiling(wanted * Crowd / (totalParticles + Crowd)));
    }

    void Emit()
    {
        if (emittedCount == 0)
        {
            ParticleSystem.Seed = Dice.Range(0, 100000);
            ParticleSystem.Restart();
            from ??= new MultispacePosition(Transform.Position, currentSpace);
        }
        emissionWait -= FrameTime.Delta;
        if (emissionWait > 0)
            return;
        emissionWait = 0;
        while (emittedCount < targetParticleCount && emissionWait <= ShortestDelay)
        {
            var progress = emittedCount / (float)Math.Max(targetParticleCount - 1, 1);
            var lifetime = distanceToLifetimeMultiplier.Evaluate(ViewportDistance()) * ParticleSystem.StartLifetime.Evaluate(progress);
            ParticleSystem.Emit(ToParticleSpace(from), lifetime, true);
            emittedCount++;
            currentParticleCount++;
            emissionWait += emissionDelayCurve.Evaluate(progress) * DelayUnit;
            if (to == null)
                StepIndicator();
            onSpawn?.Invoke();
        }
        emissionRoutineDone = phase != Phase.Idle && emittedCount >= targetParticleCount;
    }

    void Fly()
    {
        if (to != null)
        {
            Attract();
            CountHits();
        }
        if (phase == Phase.Flying && emissionRoutineDone && ParticleSystem.Count == 0)
            phase = Phase.Delivering;
    }

    void Attract()
    {
        if (buffer.Length < ParticleSystem.Count)
            buffer = new Particle[ParticleSystem.Count * 2];
        var count = ParticleSystem.Read(buffer);
        var destination = ToParticleSpace(to);
        foreach (ref var particle in buffer.AsSpan(0, count))
        {
            var power = attractionPowerCurve.Evaluate(1 - particle.Remaining / particle.StartLifetime);
            if (!allowNegativeAttraction)
                power = Math.Clamp(power, 0, 1);
            // In a long frame a particle must not overshoot.
            particle.Position += (destination - particle.Position) * Math.Min(FrameTime.Delta * 60 * power, 1);
        }
        ParticleSystem.Write(buffer, count);
    }

    void CountHits()
    {
        while (currentParticleCount > ParticleSystem.Count)
        {
            var isLast = --currentParticleCount == 0;
            StepIndicator();
            onHit?.Invoke(isLast);
            OnAnimationHit?.Invoke(this, isLast);
        }
    }

    void Deliver()
    {
        phase = Phase.Fading;
        ReleaseIndicator();
        onFinish?.Invoke();
        OnAnimationEnd?.Invoke(this);
    }

    void StepIndicator()
    {
        if (indicator != null)
            indicator.AnimationStep(this);
    }

    void ReleaseIndicator()
    {
        var counter = indicator;
        indicator = null;
        if (counter == null)
            return;
        counter.IsSilent = phase != Phase.Fading;
        counter.AnimationEnd(this);
        counter.IsSilent = false;
    }

    void Cleanup()
    {
        phase = Phase.Idle;
        ParticleSystem.Restart();
        totalParticles -= targetParticleCount;
        currentParticleCount = targetParticleCount = emittedCount = 0;
        (emissionWait, emissionRoutineDone) = (0, false);
        (Item, from, to) = (null, null, null);
        (onSpawn, onHit, onFinish) = (null, null, null);
        ReleaseIndicator();
    }

    float ViewportDistance()
    {
        if (to == null)
            return 0;
        var way = to.GetPosition(CoordSpace.ScreenSpace) - from.GetPosition(CoordSpace.ScreenSpace);
        return (new Vector2(way.X, way.Y) / Vector2.Max(Pointer.ScreenSize, Vector2.One)).Length();
    }

    Vector3 ToParticleSpace(MultispacePosition position)
    {
        var point = position.GetPosition(currentSpace);
        return ParticleSystem.Local ? Vector3.Transform(point, Transform.WorldToLocal) : point;
    }
}
