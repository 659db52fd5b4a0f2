namespace Vantor.SDK;

/// <summary>Plays single clips on the object's animator, which needs no controller for it.</summary>
public class SimpleAnimator : SceneComponent, IEnumerable<AnimClip>
{
    [Flags]
    public enum Options
    {
        PlayAutomatically = 1,
        RandomStartPosition = 2,
    }

    public AnimClip[] Clips = [];
    public Options options = Options.PlayAutomatically;

    Animator animator;
    ClipGraph graph;

    /// <summary>The first clip.</summary>
    public AnimClip Clip
    {
        get => Clips.First();
        set
        {
            if (Clips.Length == 0)
                Clips = [value];
            else
                Clips[0] = value;
        }
    }

    public int GetClipCount() => Clips.Length;
    public AnimClip GetClip(string name) => Array.Find(Clips, clip => clip != null && clip.ObjectName == name);

    /// <summary>Returns false if there is nothing to play. The current clip then continues.</summary>
    public bool Play() => Play(Clip);
    public bool Play(string name) => Play(GetClip(name));

    public bool Play(AnimClip clip)
    {
        if (clip == null)
            return false;
        Stop();
        graph = new(animator, clip);
        graph.Evaluate(options.HasFlag(Options.RandomStartPosition) ? Dice.Range(0, clip.Length) : 0);
        return true;
    }

    public void Stop()
    {
        graph?.Destroy();
        graph = null;
    }

    public IEnumerator<AnimClip> GetEnumerator() => ((IEnumerable<AnimClip>)Clips).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void WhenCreated() => animator = SceneObject.Get<Animator>();

    protected override void WhenEnabled()
    {
        if (options.HasFlag(Options.PlayAutomatically))
            Play();
    }

    protected override void EveryFrame()
    {
        if (graph is { IsValid: true })
            graph.Advance(FrameTime.Delta * animator.Speed);
    }

    protected override void WhenDisabled() => Stop();
}
