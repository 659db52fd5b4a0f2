namespace Vantor.SDK;

/// <summary>Base of components that show whether the player has an effect. On the farm of a friend the player has none.</summary>
public abstract class EffectView : SceneComponent
{
    [Stored, Description("the name of the effect that is shown")] EffectData.Reference bonus;

    protected override void WhenCreated()
    {
        PlayerEffects.OnEffectStart += Refresh;
        PlayerEffects.OnEffectFinish += Refresh;
        Player.OnLoaded += Refresh;
    }

    protected override void WhenEnabled() => Refresh();

    protected override void WhenDestroyed()
    {
        PlayerEffects.OnEffectStart -= Refresh;
        PlayerEffects.OnEffectFinish -= Refresh;
        Player.OnLoaded -= Refresh;
    }

    protected abstract void Show(bool isActive);

    void Refresh()
    {
        var effect = bonus.Entry;
        Show(Player.Active == Player.Current && effect != null && effect.IsActive);
    }

    void Refresh(EffectData changed) => Refresh();
    void Refresh(Player player, bool firstLoad) => Refresh();
}
