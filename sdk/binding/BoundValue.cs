namespace Vantor.SDK;

/// <summary>
/// Finds a bindable value by a path of property names, starting at a component, and reads it as a TValue. If it cannot be found or read, the result
/// is the default value, nothing is logged, and the next read tries again.
/// </summary>
public partial class BoundValue<TValue, TBinding> : IBoundValue, IBindingDataType<TValue> where TBinding : class, IBindingDataType
{
    [Stored, Description("the view model that has the value")] SceneComponent owner;
    [Stored, Description("the name of a bindable property, or a path such as Sale/TimeRemaining")] string key = "";
    [Stored, Description("changes the value before it is shown; may be left out")] BindingConverter converter;

    // The bindable values along the key path. When one of them changes, the path leads to another value.
    List<IBindingDataType> bindingDataQueue;
    IBindingDataType bindingData;

    public BoundValue() { }

    public BoundValue(SceneComponent _owner, string _key, BindingConverter _converter)
    {
        owner = _owner;
        key = _key;
        converter = _converter;
    }

    public event Action OnValueChanged;
    public event Action<IBindingDataType, IBindingDataType> OnBindingChanged;

    event Action IBindingDataType.OnChanged
    {
        add => OnValueChanged += value;
        remove => OnValueChanged -= value;
    }

    public SceneComponent Owner => owner;

    /// <summary>Names of properties, as in "Timer/TimeRemaining". Each is looked up on the bindable value before it, not on its content.</summary>
    public string Key => key;

    public BindingConverter Converter => converter;

    public IBindingDataType BindingData
    {
        get
        {
            if (bindingData == null)
                Resolve();
            return bindingData;
        }
    }

    /// <summary>The value found, if it is of the expected kind.</summary>
    public TBinding StrongBindingData => BindingData as TBinding;

    public bool IsBound => owner != null && !string.IsNullOrEmpty(key) && BindingData != null;

    public bool RequireBinding => converter == null || !converter.CanConvertFromNull;

    public Type ValueType => typeof(TValue);

    /// <summary>Releases all resolved values. The next read resolves the path again.</summary>
    public void Release()
    {
        ReleaseDataQueue();
        var previous = bindingData;
        if (previous != null)
            previous.OnChanged -= InvokeOnValueChanged;
        bindingData = null;
        OnBindingChanged?.Invoke(previous, null);
    }

    void IBindingDataType.Refresh() => InvokeOnValueChanged();

    void Resolve()
    {
        try
        {
            ReleaseDataQueue();
            if (owner is IBindingDataType bindable)
                Follow(bindable);
            object at = owner;
            var names = KeyPath.Split(key);
            for (var i = 0; i < names.Length; i++)
            {
                if (at == null || KeyPath.Read(at, names[i]) is not { } found)
                    return;
                if (i < names.Length - 1)
                    Follow(found);
                at = found;
            }
            var resolved = (IBindingDataType)at;
            resolved.OnChanged += InvokeOnValueChanged;
            bindingData = resolved;
            converter?.OnBound(resolved, this, InvokeOnValueChanged);
        }
        catch (Exception)
        {
            // Some view models create their properties later.
            if (bindingData != null)
                bindingData.OnChanged -= InvokeOnValueChanged;
            bindingData = null;
        }
    }

    void Follow(IBindingDataType _met)
    {
        bindingDataQueue ??= [];
        bindingDataQueue.Add(_met);
        _met.OnChanged += OnQueueElementChanged;
    }

    void ReleaseDataQueue()
    {
        if (bindingDataQueue == null)
            return;
        for (var i = bindingDataQueue.Count - 1; i >= 0; i--)
            bindingDataQueue[i].OnChanged -= OnQueueElementChanged;
        bindingDataQueue.Clear();
    }

    void OnQueueElementChanged()
    {
        Release();
        InvokeOnValueChanged();
    }

    void InvokeOnValueChanged() => OnValueChanged?.Invoke();
}
