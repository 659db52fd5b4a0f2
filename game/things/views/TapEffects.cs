namespace Vantor.Game;

/// <summary>Plays an effect and a sound where the player taps the map.</summary>
public class TapEffects : SceneComponent
{
    const float Volume = 0.5f;

    [Stored] Particles effect;
    [Stored, Sound] string sound = "";

    protected override void WhenStarted() => GameCamera.OnClick += OnClick;

    protected override void WhenDestroyed() => GameCamera.OnClick -= OnClick;

    void OnClick(bool clicksAllowed)
    {
        if (!clicksAllowed)
            return;
        Transform.Position = GameCamera.PointMouse();
        effect.Play();
        Sound.Play(sound, Volume);
    }
}
