namespace Vantor.Game;

/// <summary>Gives the player an effect for good once a building of some type is finished.</summary>
public class EffectOfBuilding : SceneComponent
{
    [Stored] EntityData.Reference building;
    [Stored] EffectData.Reference effect;

    protected override void WhenEnabled()
    {
        EntityBase.OnEntityVisibility += OnViewChanged;
        EntityBase.OnComplete += Grant;
    }

    protected override void WhenDisabled()
    {
        EntityBase.OnEntityVisibility -= OnViewChanged;
        EntityBase.OnComplete -= Grant;
    }

    // A view is created after the profile has loaded, so the saved effects cannot overwrite this one.
    void OnViewChanged(EntityView view, bool isShown)
    {
        if (isShown)
            Grant(view.Entity);
    }

    void Grant(EntityBase entity)
    {
        if (entity.EntityDataActual == building.Entry && entity.isComplete && !entity.IsTemporary && !effect.Entry.IsActive)
            PlayerEffects.Current.AddPermanentEffect(effect.Entry, 1, entity.name);
    }
}
