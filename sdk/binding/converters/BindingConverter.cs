using System.Collections.Specialized;

namespace Vantor.SDK;

/// <summary>
/// Converts the value that a binder found into the value it renders. It is set in the binder's data: `converter:
/// !BindingNumberToString { hideOne: true }`.
/// </summary>
public abstract class BindingConverter
{
    static readonly Dictionary<Type, BindingConverter> _converters = [];

    /// <summary>Whether the converter can produce a result when no value was found.</summary>
    public virtual bool CanConvertFromNull => false;

    /// <summary>One shared instance for each class.</summary>
    public static BindingConverter GetDefault(Type _type)
    {
        if (!_converters.TryGetValue(_type, out var converter))
            _converters[_type] = converter = (BindingConverter)Activator.CreateInstance(_type);
        return converter;
    }

    public abstract bool CanConvertFrom(Type _type);

    /// <summary><paramref name="_from"/> is null when no value was found or the value is null.</summary>
    public abstract bool CanConvertTo(Type _from, Type _to);

    /// <summary>Prepares a new converter for binders that draw a T.</summary>
    public virtual void Init<T>() { }

    /// <summary>Converts the value. An exception makes the read fail.</summary>
    public abstract T Convert<T>(IBindingDataType _bindedValue);

    /// <summary>Called each time a value was found. Calling <paramref name="_callValueChanged"/> later draws again.</summary>
    public virtual void OnBound(IBindingDataType _value, IBoundValue _binding, Action _callValueChanged) { }

    /// <summary>
    /// Renders again when elements of the bound list are added, removed or changed, until the binding is released.
    /// </summary>
    protected static void TrackCollectionChangedOnBound(IBindingDataType _value, IBoundValue _binding, Action _callValueChanged)
    {
        if (_value.Value is not INotifyCollectionChanged collection)
            return;
        collection.CollectionChanged += OnCollectionChanged;
        _binding.OnBindingChanged += OnBindingChanged;

        void OnCollectionChanged(object _sender, NotifyCollectionChangedEventArgs _change) => _callValueChanged();

        void OnBindingChanged(IBindingDataType _from, IBindingDataType _to)
        {
            if (_to == _value && _from != _value)
                return;
            collection.CollectionChanged -= OnCollectionChanged;
            _binding.OnBindingChanged -= OnBindingChanged;
        }
    }
}
