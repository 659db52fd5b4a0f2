namespace Vantor.SDK;

/// <summary>
/// Draws one value: `BindText: { owner: ShopWindow, key: Title }`. <typeparamref name="TBinding"/> is the kind of bindable
/// value expected.
/// </summary>
public abstract class BindLabel<TValue, TComponent, TBinding> : BindLabelBase<TComponent>, IStored
    where TComponent : EngineObject where TBinding : class, IBindingDataType
{
    [Stored, Description("the view model that has the value")] SceneComponent owner;
    [Stored, Description("the name of a bindable property, or a path such as Sale/TimeRemaining")] string key = "";
    [Stored, Description("changes the value before it is shown; may be left out")] BindingConverter converter;

    BoundValue<TValue, TBinding> boundValue = new();
    IBindingDataType lastRememberedBindingData;

    public BoundValue<TValue, TBinding> BoundValue => boundValue;

    public BindingConverter Converter => boundValue.Converter;

    /// <summary>The bindable value found, or null.</summary>
    public IBindingDataType BindedObject => boundValue.BindingData;

    public TBinding StrongBindedObject => boundValue.StrongBindingData;

    /// <summary>The value, read on every access. It is the default value if reading fails.</summary>
    public TValue Value => boundValue.Value;

    public bool GotValue => boundValue.IsBound;

    public virtual void BeforeStored()
    {
        owner = boundValue.Owner;
        key = boundValue.Key;
        converter = boundValue.Converter;
    }

    public virtual void AfterLoaded() => boundValue = new(owner, key, converter);

    /// <summary>
    /// Called when a binding is found or released while enabled. On enabling, previous is the binding from the last time.
    /// </summary>
    protected virtual void OnBindingChanged(IBindingDataType previous, IBindingDataType current) { }

    /// <summary>Draws the target from <see cref="Value"/>.</summary>
    protected virtual void Render() { }

    protected override void Render(bool isModified) => Render();

    protected override IEnumerable<IBoundValue> GetDefinedValues()
    {
        yield return boundValue;
    }

    protected override void WhenEnabled()
    {
        boundValue.OnBindingChanged += OnBindingChanged;
        if (boundValue.IsBound)
            OnBindingChanged(lastRememberedBindingData, boundValue.BindingData);
        base.WhenEnabled();
    }

    protected override void WhenDisabled()
    {
        lastRememberedBindingData = boundValue.BindingData;
        boundValue.OnBindingChanged -= OnBindingChanged;
        base.WhenDisabled();
    }
}
