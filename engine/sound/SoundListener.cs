namespace Vantor.Engine;

/// <summary>The ear: sounds with a place are heard from here. Only the first active one counts.</summary>
public sealed class SoundListener : SceneComponent
{
    static readonly List<SoundListener> active = [];

    /// <summary>The listener in use, or none.</summary>
    public static SoundListener? Current => active.Count > 0 ? active[0] : null;

    protected override void WhenEnabled() => active.Add(this);
    protected override void WhenDisabled() => active.Remove(this);
}
