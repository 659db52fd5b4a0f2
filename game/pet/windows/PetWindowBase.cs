namespace Vantor.Game;

/// <summary>The base of the windows for a pet in a state of class T.</summary>
public abstract class PetWindowBase<T> : EntityWindowBase, IPetWindow where T : PetState
{
    public UIPetRouter Router => GUIManager.Instance.GetWindow<UIPetRouter>();
    public virtual EntityPet Pet { get; set; }
    public T State { get; set; }
    public virtual Type SupportedState => typeof(T);

    /// <summary>When false, the window is only bound to the pet and never shown.</summary>
    public virtual bool MustOpen => true;

    public virtual bool Open(EntityPet pet)
    {
        Pet = pet;
        State = pet == null ? null : pet.ActiveState as T;
        return State != null && (!MustOpen || Open((EntityBase)pet));
    }

    public virtual void PreClose(float delay) { }

    public override void OnAfterClose()
    {
        base.OnAfterClose();
        (Pet, State) = (null, null);
    }

    protected override bool TryOpen() => State != null;
}
