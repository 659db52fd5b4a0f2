namespace Vantor.Engine;

/// <summary>Plays a timeline and lets its tracks drive the objects that are bound to them.</summary>
public sealed class TimelinePlayer : SceneComponent, IMoving
{
    static readonly MotionList<TimelinePlayer> moving = new(20);

    [Stored("Asset")] Timeline? asset;
    public bool PlayWhenEnabled;
    [Description("at its end it stops, starts again, or holds its last moment")] public TimelineWrap Wrap;
    [Description("what the tracks drive, by the tracks' names")]
    public Dictionary<string, EngineObject> Bindings = [];
    [Description("what clips refer to in the scene, by name")]
    public Dictionary<string, EngineObject> References = [];

    readonly Dictionary<Track, EngineObject?> bound = [];
    TimelineGraph? graph;
    TimelineWrap wrap;
    float time;
    // Signals up to this time have been sent. A negative value means that the one at the start is still pending too.
    float told = -1;
    bool isDue;

    bool IMoving.IsListed { get; set; }

    /// <summary>Replacing the timeline stops the running one.</summary>
    public Timeline? Asset
    {
        get => asset;
        set
        {
            if (ReferenceEquals(asset, value))
                return;
            Stop();
            asset = value;
        }
    }

    /// <summary>Raised once at the end of each run, also when <see cref="Stop"/> ends it.</summary>
    public event Action<TimelinePlayer>? Stopped;

    /// <summary>Seconds from the start.</summary>
    public float Time { get => time; set => (time, told) = (Math.Max(value, 0), value > 0 ? value : -1); }

    public bool IsPlaying { get; private set; }

    /// <summary>All tracks with what they drive.</summary>
    public IReadOnlyList<TimelineOutput> Outputs => asset == null ? [] : asset.Tracks.ConvertAll(track => new TimelineOutput(track, GetBinding(track)));

    /// <summary>What a track drives: an object or a component.</summary>
    public EngineObject? GetBinding(Track source)
    {
        if (!bound.TryGetValue(source, out var target))
            Bindings.TryGetValue(source.Name, out target);
        return target != null ? target : null;
    }

    public void SetBinding(Track source, EngineObject? target) => bound[source] = target;

    /// <summary>Plays from the current time. On an inactive object it starts when the object is activated.</summary>
    public void Play(TimelineWrap? wrapMode = null)
    {
        wrap = wrapMode ?? Wrap;
        isDue = !IsActiveAndEnabled;
        if (isDue || asset == null)
            return;
        graph ??= new TimelineGraph(this, asset);
        IsPlaying = true;
        graph.Play();
        graph?.Evaluate(time);
        moving.Add(this);
    }

    /// <summary>Pauses the timeline. <see cref="Play"/> resumes it.</summary>
    public void Pause()
    {
        IsPlaying = false;
        graph?.Pause();
    }

    public void Stop()
    {
        isDue = false;
        if (graph == null)
            return;
        var ended = graph;
        (graph, IsPlaying, Time) = (null, false, 0);
        ended.Stop();
        Stopped?.Invoke(this);
    }

    /// <summary>Applies the current time without playing.</summary>
    public void Evaluate()
    {
        if (asset == null)
            return;
        graph ??= new TimelineGraph(this, asset);
        graph.Evaluate(time);
    }

    protected override void WhenEnabled()
    {
        if (isDue || PlayWhenEnabled)
            Play(isDue ? wrap : null);
    }

    protected override void WhenDisabled() => Stop();

    bool IMoving.Step()
    {
        if (!IsPlaying || asset == null || graph == null)
            return false;
        float end = asset.Duration;
        time += Math.Max(FrameTime.Delta, FrameTime.RealDelta * graph.LeastSpeed);
        Notify(Math.Min(time, end));
        bool ends = time >= end;
        // The last moment still belongs to the clips that reach the end.
        if (ends && wrap == TimelineWrap.Loop && end > 0)
        {
            (time, told) = (time % end, -1);
            Notify(time);
        }
        else if (ends)
            time = MathF.BitDecrement(end);
        graph?.Evaluate(time);
        if (ends && wrap == TimelineWrap.None)
            Stop();
        return IsPlaying;
    }

    void Notify(float upTo)
    {
        float after = told;
        told = upTo;
        foreach (var one in asset!.Signals)
            if (one.Signal != null && one.Time > after && one.Time <= upTo)
                foreach (var receiver in SceneObject.GetAll<ISignalReceiver>())
                    receiver.OnNotify(this, one.Signal, null);
    }
}
