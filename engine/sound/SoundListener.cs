namespace Vantor.Engine;

/// <summary>The position from which positional sounds are heard. Only the first active listener counts.</summary>
public sealed class SoundListener : SceneComponent
{
    static readonly List<SoundListener> active = [];

    /// <summary>The listener in use, or null.</summary>
    public static SoundListener? Current => active.Count > 0 ? active[0] : null;

    protected override void WhenEnabled() => active.Add(this);
    protected override void WhenDisabled() => active.Remove(this);
}
