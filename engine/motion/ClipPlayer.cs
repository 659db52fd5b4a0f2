namespace Vantor.Engine;

/// <summary>Plays single clips by name, without states or parameters.</summary>
public sealed class ClipPlayer : SceneComponent, IMoving
{
    static readonly MotionList<ClipPlayer> moving = new(11);

    public AnimClip[] Clips = [];
    [Description("the clip that plays when none is named; the first one if not set")]
    public AnimClip? Default;
    public bool PlayWhenEnabled;
    public float Speed = 1;
    [Description("keeps running while the game's time is stopped, as windows do")]
    public bool RealTime;

    Pose? pose;
    AnimClip? clip;
    double time;
    float fadeTime, fadeLength;

    bool IMoving.IsListed { get; set; }

    /// <summary>Raised when a clip that does not loop has come to its end.</summary>
    public event Action<ClipPlayer>? Ended;

    public bool IsPlaying { get; private set; }

    /// <summary>The place in the clip in seconds.</summary>
    public float Time
    {
        get => (float)time;
        set
        {
            time = value;
            Show();
        }
    }

    /// <summary>Plays a clip from its start; without a name the default one. False when there is none of that name.</summary>
    public bool Play(string? name = null) => CrossFade(name, 0);

    /// <summary>Cross-fades to the start of a clip over some seconds.</summary>
    public bool CrossFade(string? name, float seconds)
    {
        var found = name == null ? (Default != null ? Default : Clips.Length > 0 ? Clips[0] : null) : Array.Find(Clips, one => one != null && one.ObjectName == name);
        if (found == null)
            return false;
        pose ??= new Pose(SceneObject);
        pose.Hold(found);
        (clip, time, fadeTime, fadeLength, IsPlaying) = (found, 0, 0, seconds, true);
        Show();
        moving.Add(this);
        return true;
    }

    /// <summary>Stops and keeps the current pose.</summary>
    public void Stop() => IsPlaying = false;

    protected override void WhenEnabled()
    {
        if (PlayWhenEnabled)
            Play();
    }

    protected override void WhenDisabled() => Stop();

    bool IMoving.Step()
    {
        if (!IsPlaying || clip == null)
            return false;
        float delta = RealTime ? FrameTime.RealDelta : FrameTime.Delta;
        double before = time;
        fadeTime += delta;
        time += delta * Speed;
        Show();
        bool ends = !clip.Loop && time >= clip.Length;
        if (ends)
            IsPlaying = false;
        AnimCalls.Between(SceneObject, clip, before, time);
        if (ends && !IsPlaying)
            Ended?.Invoke(this);
        return IsPlaying;
    }

    void Show()
    {
        if (pose == null || clip == null)
            return;
        pose.Sample(clip, (float)(clip.Loop ? time % clip.Length : time));
        if (fadeTime < fadeLength)
            pose.Fade(fadeTime / fadeLength);
        pose.Write();
    }
}
