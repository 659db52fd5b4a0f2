namespace Vantor.SDK;

/// <summary>Offers the state of the subscription and its time to binders.</summary>
public class SubscribeView : SceneComponent, IViewModel
{
    EntitySubscription entitySubscription;

    public BDEnum<SubscribeMode> Mode { get; } = new();
    public BDString TimeText { get; } = new();

    public void Refresh()
    {
        // Each load of the profile makes new entities.
        if (entitySubscription == null || entitySubscription.IsDestroyed)
            entitySubscription = EntitySubscription.Find();
        if (entitySubscription == null)
            return;
        Mode.Value = entitySubscription.Mode;
        OnTick();
    }

    protected override void WhenCreated()
    {
        Player.OnAfterLoaded += OnLoad;
        Clocks.OnTick += OnTick;
        PlayerEffects.OnEffectStart += Refresh;
        PlayerEffects.OnEffectFinish += Refresh;
        if (Player.Current != null && Player.Current.Loaded)
            Refresh();
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= OnLoad;
        Clocks.OnTick -= OnTick;
        PlayerEffects.OnEffectStart -= Refresh;
        PlayerEffects.OnEffectFinish -= Refresh;
    }

    void Refresh(EffectData effectData) => Refresh();

    void OnLoad(Player player, bool first) => Refresh();

    void OnTick()
    {
        // Without a subscription the time means nothing, and is not worth a new text every second.
        if (entitySubscription != null && !entitySubscription.IsDestroyed && Mode.Value != SubscribeMode.Inactive)
            TimeText.Value = entitySubscription.TimeText;
    }
}
