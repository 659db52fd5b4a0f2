namespace Vantor.SDK;

/// <summary>Plays a recording that has no entry in the sound database.</summary>
public class SoundPlayClip : SoundAction
{
    public GraphValue<SoundClip> Clip = new();

    public override string info => $"Play {Clip}";

    protected override SoundObject Play() => Clip.Value != null ? Sound.Play(Clip.Value) : null;
}
