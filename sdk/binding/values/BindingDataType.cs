namespace Vantor.SDK;

/// <summary>
/// What a view model shows: binders find it by the name of its property and draw it again at each change. Either holds its
/// content, or, until something else is written, works it out at every read.
/// </summary>
public partial class BindingDataType<T> : IBindingDataType<T>
{
    T value;
    Func<T> valueGetter;
    Action onChanged;

    // Told true before the first handler is added, false after the last is gone.
    Action<bool> onSubscribersChanged;

    public BindingDataType() { }

    public BindingDataType(T _value) => value = _value;

    /// <summary>Worked out at every read. Nobody hears that the outcome changed, unless <see cref="Refresh"/> is called.</summary>
    public BindingDataType(Func<T> _valueGetter) => valueGetter = _valueGetter;

    /// <summary>Writing what it holds already does nothing.</summary>
    public virtual T Value
    {
        get
        {
            if (valueGetter == null)
                return value;
            var previous = value;
            value = valueGetter();
            if (!IsEquals(previous, value))
                OnValueChanged(previous, value);
            return value;
        }
        set
        {
            if (IsEquals(this.value, value))
                return;
            valueGetter = null;
            var previous = this.value;
            this.value = value;
            OnValueChanged(previous, value);
            CallOnChanged();
        }
    }

    object IBindingDataType.Value
    {
        get => Value;
        set => Value = (T)value;
    }

    public event Action OnChanged
    {
        add
        {
            if (onChanged == null)
            {
                onSubscribersChanged?.Invoke(true);
                OnSubscribed();
            }
            onChanged += value;
        }
        remove
        {
            onChanged -= value;
            if (onChanged != null)
                return;
            onSubscribersChanged?.Invoke(false);
            OnUnsubscribed();
        }
    }

    public bool IsBound => onChanged != null;

    public Type ValueType => typeof(T);

    public virtual void Refresh()
    {
        _ = Value;
        CallOnChanged();
    }

    protected void CallOnChanged() => onChanged?.Invoke();

    /// <summary>Whether a write changes nothing.</summary>
    protected virtual bool IsEquals(T _previous, T _value) =>
        !typeof(T).IsValueType && _value is IEquatable<T> typed ? typed.Equals(_previous) : EqualityComparer<T>.Default.Equals(_previous, _value);

    /// <summary>The content is another one; handlers hear of it after this.</summary>
    protected virtual void OnValueChanged(T _previous, T _value) { }

    /// <summary>The first handler is about to be added: time to follow what the content depends on.</summary>
    protected virtual void OnSubscribed() { }

    /// <summary>No handler is left. May come without a handler ever having been there.</summary>
    protected virtual void OnUnsubscribed() { }
}
