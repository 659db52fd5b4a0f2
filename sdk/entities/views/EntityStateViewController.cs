/*
 * Follows the state changes of one entity and sets the switcher to the mode with the state's name.
 * If SetMode returns false and useDefaultMode is on, it shows mode 0 instead. Init subscribes to
 * the entity and WhenDestroyed unsubscribes.
 */
namespace Vantor.SDK;

/// <summary>Switches a view to the mode that is named like the state of its entity, such as BROKEN.</summary>
public class EntityStateViewController : SceneComponent, IEntityView
{
    [Stored, Description("its modes are named like the entity's states")] ModeSwitcher _modeSwitcher;

    [Stored, Description("a state without a mode of its own shows the first mode")]
    bool useDefaultMode = true;

    EntityBase owner;

    public bool ErrorModeSwitcher => _modeSwitcher == null;

    public void Init(EntityBase _base, EntityData _data)
    {
        if (_base == null)
            return;
        owner = _base;
        owner.OnStateChangedEvent += OnStateChanged;
    }

    protected override void WhenDestroyed()
    {
        // The owner is null when Init was never given an entity. Otherwise the entity would go on
        // calling a destroyed view.
        if (owner != null)
            owner.OnStateChangedEvent -= OnStateChanged;
    }

    void OnStateChanged(EntityBase entity, EntityState state)
    {
        if (entity == owner && !_modeSwitcher.SetMode(state.ToString()) && useDefaultMode)
            _modeSwitcher.Mode = 0;
    }
}
