namespace Vantor.SDK;

/// <summary>
/// A bindable value of a view model. Binders find it by its property name and render it again on each change. It either stores
/// its value or, until another value is assigned, computes it on every read.
/// </summary>
public partial class BindingDataType<T> : IBindingDataType<T>
{
    T value;
    Func<T> valueGetter;
    Action onChanged;

    // Called with true before the first handler is added, and with false after the last one is removed.
    Action<bool> onSubscribersChanged;

    public BindingDataType() { }

    public BindingDataType(T _value) => value = _value;

    /// <summary>
    /// Creates a value that is computed on every read. No change event is raised unless <see cref="Refresh"/> is called.
    /// </summary>
    public BindingDataType(Func<T> _valueGetter) => valueGetter = _valueGetter;

    /// <summary>Assigning the current value does nothing.</summary>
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

    /// <summary>Whether the two values are equal, so that the write can be skipped.</summary>
    protected virtual bool IsEquals(T _previous, T _value) =>
        !typeof(T).IsValueType && _value is IEquatable<T> typed ? typed.Equals(_previous) : Equality.AreEqual(_previous, _value);

    /// <summary>Called when the value has changed, before the handlers are notified.</summary>
    protected virtual void OnValueChanged(T _previous, T _value) { }

    /// <summary>Called before the first handler is added. Subscribe here to whatever the value depends on.</summary>
    protected virtual void OnSubscribed() { }

    /// <summary>Called when no handler is left. It may be called even if no handler was ever added.</summary>
    protected virtual void OnUnsubscribed() { }
}
