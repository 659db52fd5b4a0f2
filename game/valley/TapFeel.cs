namespace Vantor.Game;

/// <summary>Answers a tap on a map object with a sound and an effect.</summary>
public sealed class TapFeel : SceneComponent, IClickable
{
    [Stored, Sound] string sound = "";

    [Stored, Description("a name in content/effects; it plays in the upper half of the object")]
    string effect = "";

    public void OnTap()
    {
        var tapped = SceneObject.Get<IMapObject>();
        if (tapped is not { IsClickable: true })
            return;
        Sound.Play(sound, Transform.Position);
        Effects.Play(Transform.Position + new Vector3(0, tapped.GetSize(true).Y * 0.6f, 0), effect);
    }
}
