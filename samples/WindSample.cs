/*
 * Binds the strength and remaining time of one effect to the interface and turns the sails by it.
 * Show does all the work: once at creation, then on each clock tick and whenever an effect starts
 * or finishes.
 */
namespace Vantor.Samples;

/// <summary>Sails that turn faster while the player has an effect, and two triggers that start it.</summary>
public sealed class WindSample : SceneComponent, IViewModel
{
    public EffectData.Reference Wind;
    public TriggerCallRecord Breeze, Gust;
    public Rotator Sails;

    float calm;

    public BDNumber Speed { get; } = new();
    public BDNumber SecondsLeft { get; } = new();

    public void StartBreeze() => Breeze.Fire(1);
    public void StartGust() => Gust.Fire(1);

    protected override void WhenCreated()
    {
        // Show overwrites RotationSpeed, so the resting speed is kept as the base; otherwise the
        // factor would compound with each call.
        calm = Sails.RotationSpeed;
        Clocks.OnTick += Show;
        PlayerEffects.OnEffectStart += Change;
        PlayerEffects.OnEffectFinish += Change;
        Show();
    }

    protected override void WhenDestroyed()
    {
        Clocks.OnTick -= Show;
        PlayerEffects.OnEffectStart -= Change;
        PlayerEffects.OnEffectFinish -= Change;
    }

    void Change(EffectData effect) => Show();

    void Show()
    {
        var wind = Wind.Entry;
        // An effect value of 0.5 gives 1.5, and the sails turn at one and a half times their
        // resting speed.
        Speed.Value = 1 + PlayerEffects.Current.GetEffectValue(wind);
        SecondsLeft.Value = PlayerEffects.Current.GetQueueTimeData(wind);
        Sails.RotationSpeed = calm * (float)Speed.Value;
    }
}
