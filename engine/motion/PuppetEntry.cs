namespace Vantor.Engine;

/// <summary>A clip that a puppet plays or is going to play.</summary>
public sealed class PuppetEntry
{
    internal PuppetEntry(AnimClip clip, bool loop, float mix, float delay) => (Clip, Loop, MixDuration, Delay) = (clip, loop, mix, delay);

    public string Name => Clip.ObjectName;
    public bool Loop { get; }

    /// <summary>The seconds of the cross-fade from the previous clip.</summary>
    public float MixDuration { get; set; }

    /// <summary>Seconds until its clip has played once.</summary>
    public float End => Clip.Length;

    /// <summary>Seconds since it began.</summary>
    public float Time => (float)ExactTime;

    internal double ExactTime { get; set; }
    internal AnimClip Clip { get; }
    internal float Delay { get; }
}
