namespace Vantor.Engine;

/// <summary>
/// A playing sound with its delay, fades, pause and sequence. It returns to its pool when it ends. The game creates it from a template, sets its
/// clip, and supplies the rules for volumes and sequences.
/// </summary>
public sealed class SoundObject : SceneComponent, IPooled
{
    /// <summary>The next item of a sequence is prepared this long before it is due.</summary>
    const double Lead = 0.1;
    const string PoolName = "SoundObjects";

    static readonly List<SoundObject> all = [];

    /// <summary>All that exist, the idle ones of the pool too.</summary>
    public static IReadOnlyList<SoundObject> All => all;

    /// <summary>Returns the game's volume factor, from the category, the master volume and muting.</summary>
    public static Func<SoundObject, float>? VolumeRule;

    /// <summary>
    /// Called when an item starts. Returns the seconds between its end and the next item on the same object. A negative value makes them overlap, and
    /// NaN means that no item follows.
    /// </summary>
    public static Func<SoundObject, float>? NextItem;

    /// <summary>Starts that next item: sets up <see cref="Primary"/> anew and calls <see cref="PlayAt"/> with the given time.</summary>
    public static Action<SoundObject, double>? PlayNext;

    SoundSource? primary, secondary;
    SoundFade fade = SoundFade.Full, pauseFade = SoundFade.Full, inFade = SoundFade.Full, outFade = SoundFade.Full;
    float secondaryVolume, gap;
    double nextAt = double.NaN;
    int startFrame;
    bool isRunning, isPooled;
    (float Min, float Max)? templateDistances;

    [Description("what the game plays here, in its own terms")]
    public object? Sound, Category, SubItem;
    [Description("the item of a sequence that was chosen last")]
    public int LastIndex = -1;
    [Description("the sound's own volume, and the one that the call asked for")]
    public float OwnVolume = 1, CallVolume = 1;
    [Description("the length of the fade when Stop names none")]
    public float FadeOutLength;
    [Description("items that overlap keep their loudness together")]
    public bool EqualPower;

    [Description("the item that loops now is followed by an outro, which Stop starts")]
    public bool HasOutro;

    /// <summary>Whether it stops when the running fade-out ends. If this is cleared during the fade, the sound continues and can be faded in again.</summary>
    public bool StopAfterFade { get; set; }

    /// <summary>Raised once when it has played to its end or was stopped; then it goes back to its pool.</summary>
    public event Action<SoundObject>? Completed;

    /// <summary>The source that plays now.</summary>
    public SoundSource Primary
    {
        get
        {
            if (primary == null)
                primary = SceneObject.Get<SoundSource>();
            if (primary == null)
                primary = SceneObject.Add<SoundSource>();
            return primary;
        }
    }

    /// <summary>The source of the item before, while two overlap.</summary>
    public SoundSource? Secondary => secondary;

    /// <summary>How many items it has started, the present one included: 1 unless it plays a sequence.</summary>
    public int ItemCount { get; private set; }

    /// <summary>The time of the <see cref="SoundClock"/> at which it started.</summary>
    public double StartedAt { get; private set; }

    /// <summary>Has been started and neither ended nor paused.</summary>
    public bool IsPlaying => isRunning && !IsPaused;

    public bool IsPaused { get; private set; }

    public bool IsFadingOut => isRunning && fade.Target == 0 && !fade.IsOver(SoundClock.Now);

    /// <summary>Seconds of the present sound, from start to end.</summary>
    public float Length => Primary.Clip == null ? 0 : Primary.EndTime > 0 ? Primary.EndTime : Primary.Clip.Length;

    /// <summary>The place in the present sound in seconds.</summary>
    public float PlayTime => Primary.Time;

    /// <summary>Makes a sound object from a template: from the shared pool, or one that is destroyed at its end.</summary>
    public static SoundObject Spawn(SoundObject template, Vector3 position, bool pooled, bool keepAcrossScenes, Transform? parent = null)
    {
        SoundObject made;
        if (pooled && !keepAcrossScenes)
        {
            var pool = Pools.Find(PoolName);
            if (pool == null)
            {
                pool = Pools.Create(PoolName, true);
                pool.SceneObject.KeepAcrossScenes();
            }
            made = pool.Spawn(template.SceneObject, position)!.Get<SoundObject>()!;
            made.isPooled = true;
        }
        else
        {
            made = template.SceneObject.Clone(null, position: position, active: true).Get<SoundObject>()!;
            if (keepAcrossScenes)
                made.SceneObject.KeepAcrossScenes();
        }
        if (parent != null)
            made.Transform.SetParent(parent, true);
        return made;
    }

    public void Play(float delay = 0) => PlayAt(SoundClock.Now + Math.Max(delay, 0));

    /// <summary>Starts at a time of the <see cref="SoundClock"/>.</summary>
    public void PlayAt(double clockTime)
    {
        if (!isRunning)
            (fade, pauseFade, inFade, ItemCount) = (SoundFade.Full, SoundFade.Full, SoundFade.Full, 0);
        ItemCount++;
        isRunning = true;
        IsPaused = false;
        (StartedAt, startFrame) = (clockTime, FrameTime.Count);
        ApplyVolume();
        gap = Sound != null && NextItem != null ? NextItem(this) : float.NaN;
        float left = (Length - Primary.Time) / Math.Max(Primary.Pitch, 0.01f);
        gap = Math.Max(gap, -left);
        nextAt = clockTime + left + gap;
        Primary.PlayAt(clockTime);
    }

    /// <summary>Sets the distance up to which it has full volume and the one at which it is silent, until it returns to its pool.</summary>
    public void SetDistances(float min, float max)
    {
        templateDistances ??= (Primary.MinDistance, Primary.MaxDistance);
        (Primary.MinDistance, Primary.MaxDistance) = (min, max);
        if (secondary != null)
            (secondary.MinDistance, secondary.MaxDistance) = (min, max);
    }

    /// <summary>Fades in from the current volume, or from silence if the sound has just started.</summary>
    public void FadeIn(float seconds)
    {
        double now = SoundClock.Now, start = Math.Max(now, StartedAt);
        // The device may have read since the start.
        bool isNew = StartedAt >= now || startFrame == FrameTime.Count;
        fade = new SoundFade(isNew ? 0 : fade.At(now), 1, start, seconds);
        ApplyVolume();
        // The device may read before this frame ends, and would begin at full volume.
        Primary.Update();
    }

    /// <summary>Fades out to silence. <see cref="StopAfterFade"/> decides whether the sound then stops.</summary>
    public void FadeOut(float seconds)
    {
        double now = SoundClock.Now;
        fade = new SoundFade(fade.At(now), 0, now, seconds);
    }

    /// <summary>Stops the sound with a fade. With a negative length it uses its own fade, or plays its outro after the current loop.</summary>
    public void Stop(float fadeLength = -1)
    {
        if (!isRunning)
            return;
        if (fadeLength < 0 && HasOutro && IsPlaying)
        {
            (HasOutro, Primary.Loop, gap) = (false, false, 0);
            nextAt = Math.Max(SoundClock.Now, StartedAt) + (Length - Primary.Time) / Math.Max(Primary.Pitch, 0.01f);
            return;
        }
        if (fadeLength < 0)
            fadeLength = FadeOutLength;
        StopAfterFade = true;
        if (fadeLength > 0 && IsPlaying && StartedAt <= SoundClock.Now)
            FadeOut(fadeLength);
        else
            Finish();
    }

    /// <summary>Pauses the sound after a fade. It counts as paused at once.</summary>
    public void Pause(float fadeLength = 0)
    {
        if (!IsPlaying)
            return;
        IsPaused = true;
        double now = SoundClock.Now;
        pauseFade = new SoundFade(pauseFade.At(now), 0, now, fadeLength);
    }

    public void Resume(float fadeLength = 0)
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        double now = SoundClock.Now;
        pauseFade = new SoundFade(pauseFade.At(now), 1, now, fadeLength);
        Primary.Resume();
        if (secondary != null)
            secondary.Resume();
        ApplyVolume();
    }

    /// <summary>Applies changed volumes to both sources at once.</summary>
    public void ApplyVolume()
    {
        double now = SoundClock.Now;
        float shared = (VolumeRule == null ? 1 : VolumeRule(this)) * fade.At(now) * pauseFade.At(now);
        Primary.Volume = OwnVolume * shared * inFade.At(now);
        if (secondary != null)
            secondary.Volume = secondaryVolume * shared * outFade.At(now);
    }

    protected override void WhenCreated() => all.Add(this);
    protected override void WhenDestroyed() => all.Remove(this);

    void IPooled.OnSpawned(ObjectPool pool) { }

    void IPooled.OnDespawned()
    {
        (Sound, Category, SubItem, LastIndex, OwnVolume, CallVolume, FadeOutLength) = (null, null, null, -1, 1, 1, 0);
        (EqualPower, StopAfterFade, IsPaused, isRunning, HasOutro) = (false, false, false, false, false);
        Completed = null;
        if (templateDistances is var (min, max))
            SetDistances(min, max);
        templateDistances = null;
        Clean(Primary);
        if (secondary != null)
            Clean(secondary);
    }

    static void Clean(SoundSource source)
    {
        source.Stop();
        (source.Clip, source.Loop, source.Volume, source.Pitch, source.Pan, source.Time, source.EndTime) = (null, false, 1, 1, 0, 0, 0);
    }

    internal static void UpdateAll()
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count && all[i].isRunning)
                all[i].Update();
    }

    void Update()
    {
        // Its parent was deactivated, so the sound cannot continue.
        if (!IsActiveAndEnabled)
        {
            Finish();
            return;
        }
        double now = SoundClock.Now;
        ApplyVolume();
        if (IsPaused)
        {
            if (!pauseFade.IsOver(now))
                return;
            Primary.Pause();
            if (secondary != null)
                secondary.Pause();
            return;
        }
        if (fade.Target == 0 && StopAfterFade && fade.IsOver(now))
        {
            Finish();
            return;
        }
        if (now >= nextAt - Lead)
            GoOn();
        else if (double.IsNaN(nextAt) && !Primary.IsPlaying && (secondary == null || !secondary.IsPlaying))
            Finish();
    }

    /// <summary>Lets the present item end on the second source and frees the first one for the next.</summary>
    void GoOn()
    {
        var (start, overlap) = (nextAt, -gap);
        nextAt = double.NaN;
        var free = secondary == null ? SceneObject.Add<SoundSource>() : secondary;
        (secondary, primary, secondaryVolume) = (Primary, free, OwnVolume);
        (free.Pitch, free.SpatialBlend, free.MinDistance, free.MaxDistance) = (1, secondary.SpatialBlend, secondary.MinDistance, secondary.MaxDistance);
        outFade = new SoundFade(1, 0, start, Math.Max(overlap, 0)) { EqualPower = EqualPower };
        inFade = overlap > 0 ? new SoundFade(0, 1, start, overlap) { EqualPower = EqualPower } : SoundFade.Full;
        if (PlayNext != null)
            PlayNext(this, start);
    }

    void Finish()
    {
        isRunning = false;
        IsPaused = false;
        nextAt = double.NaN;
        Primary.Stop();
        if (secondary != null)
            secondary.Stop();
        Completed?.Invoke(this);
        if (isRunning)
            return; // a handler has started it again
        var pool = isPooled ? Pools.Find(PoolName) : null;
        if (pool != null)
            pool.Despawn(SceneObject);
        else
            Destroy(SceneObject);
    }
}
