/*
 * Keeps the player's permanent effects in step with one entity. Init subscribes to static events
 * for the loading of the player and for changes of entities, and each of them leads to Refresh,
 * which activates the effects or drops them. isBoosted remembers which of the two holds, so a
 * repeated event does not add or drop them twice.
 */
namespace Vantor.Game;

/// <summary>Gives the player permanent effects for as long as its entity stands finished on the map.</summary>
public class CCBooster : CustomComponent
{
    [Stored] EffectData.Reference[] effects = [];
    [Stored, Description("the power of the effects")] int power = 1;

    bool isBoosted;
    Player player;

    /// <summary>
    /// The entity's ID is part of the key, so dropping one building's effects leaves the same
    /// effect of another in place: entity 12 and effect 5 give EntBooster#12:5.
    /// </summary>
    public string MasterKey(int effectId) => $"EntBooster#{Owner.ID}:{effectId}";

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        player = owner.Player;
        if (!player.IsCurrent)
            return;
        Player.OnAfterLoaded += OnPlayerLoaded;
        EntityBase.OnIsCompleteChanged += OnEntityChanged;
        EntityBase.OnTemporaryFlagChanged += OnTemporaryChanged;
        // The entity may be finished already; before the player is loaded this does nothing, and
        // OnPlayerLoaded catches up.
        OnEntityChanged(owner);
    }

    public override void DeInit()
    {
        base.DeInit();
        Player.OnAfterLoaded -= OnPlayerLoaded;
        EntityBase.OnIsCompleteChanged -= OnEntityChanged;
        EntityBase.OnTemporaryFlagChanged -= OnTemporaryChanged;
        // When the profile is left, the entity still stands in it, and so do its effects.
        if (player != null && player.IsLoaded)
            Deactivate();
        (player, isBoosted) = (null, false);
    }

    public void Activate()
    {
        if (isBoosted)
            return;
        isBoosted = true;
        foreach (var effect in effects)
            PlayerEffects.Current.AddPermanentEffect(effect.Entry, power, MasterKey(effect.ID));
    }

    public void Deactivate()
    {
        if (isBoosted && PlayerEffects.Current != null)
            foreach (var effect in effects)
                PlayerEffects.Current.DropEffect(MasterKey(effect.ID));
        isBoosted = false;
    }

    void OnPlayerLoaded(Player loaded, bool isFirstLoad) => Refresh();

    void OnTemporaryChanged(EntityBase entity, bool isTemporary) => OnEntityChanged(entity);

    void OnEntityChanged(EntityBase entity)
    {
        // The events are static and report other entities too.
        if (entity == Owner && player.IsLoaded)
            Refresh();
    }

    void Refresh()
    {
        if (Owner.isComplete && !Owner.IsTemporary)
            Activate();
        else
            Deactivate();
    }
}
