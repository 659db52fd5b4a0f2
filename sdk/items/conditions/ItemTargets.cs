/*
 * Puts the goals of several features behind one question and one event. Activation starts the
 * listed setters and subscribes to their changes, which are passed on through
 * `OnTargetsChangedEvent`; deactivation undoes both. Queries go straight to the setters, so no
 * result is cached here.
 */
namespace Vantor.SDK;

/// <summary>Tells whether some goal wants an item at the moment.</summary>
public class ItemTargets : PlayerStored<ItemTargets>
{
    public new const string NameShort = "IT", NameFull = "Targets";

    [Stored, Description("the features that are asked, in this order")]
    List<AbstractTargetsSetter> _targetsSetters = [];

    public event Action OnTargetsChangedEvent;

    /// <summary>
    /// Skips empty entries in the list and returns a new list on each call, so the loops below
    /// don't iterate over the stored one.
    /// </summary>
    List<AbstractTargetsSetter> PresentSetters => _targetsSetters.FindAll(static setter => setter != null);

    public bool Contains(ItemData item) => FindSetter(item) != null;

    /// <summary>Returns the first setter that wants the item, or null.</summary>
    public AbstractTargetsSetter FindSetter(ItemData item) => _targetsSetters.Find(setter => setter != null && setter.Contains(item));

    /// <summary>
    /// Nothing is saved, since the answers come from the setters.
    /// </summary>
    public override JsonObject Serialize() => [];

    public override void OnActivated()
    {
        foreach (var setter in PresentSetters)
        {
            setter.Init();
            // Subscribing after `Init` means that changes raised during it are not passed on.
            setter.OnTargetsChanged += OnTargetsChanged;
        }
    }

    public override void OnDeactivated()
    {
        foreach (var setter in PresentSetters)
        {
            setter.DeInit();
            setter.OnTargetsChanged -= OnTargetsChanged;
        }
    }

    protected override void WhenDestroyed()
    {
        SetActivated(false);
        base.WhenDestroyed();
    }

    void OnTargetsChanged() => OnTargetsChangedEvent?.Invoke();
}
