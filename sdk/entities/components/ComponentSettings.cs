namespace Vantor.SDK;

/// <summary>What designers say about a component kind for all types of one category.</summary>
public abstract class ComponentSettings : DataAsset
{
    public ComponentController Owner { get; private set; }

    public void Init(ComponentController owner)
    {
        Owner = owner;
        OnInit();
    }

    public virtual void OnInit() { }

    public override string ToString() => Owner != null && !string.IsNullOrEmpty(Owner.NameFull) ? Owner.NameFull : ObjectName;
}

/// <summary>The base of concrete settings classes.</summary>
public abstract class ComponentSettings<TController> : ComponentSettings where TController : ComponentController
{
    public new TController Owner => (TController)base.Owner;
}
