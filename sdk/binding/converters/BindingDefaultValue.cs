/*
 * Returns the bound value if it is there and alive, and otherwise a fallback kept in a store. Init
 * picks the kind of store from the binder's type, and Convert asks that store for the fallback.
 */
namespace Vantor.SDK;

/// <summary>Shows its own value when there is none: `!BindingDefaultValue { store: !NumberStore { value: 1 } }`.</summary>
public class BindingDefaultValue : BindingConverter
{
    public IValueStore store;

    public interface IValueStore
    {
        T Get<T>();
    }

    public override bool CanConvertFromNull => true;

    public override bool CanConvertFrom(Type _type) => !_type.IsGenericType;

    public override bool CanConvertTo(Type _from, Type _to) => _to.IsAssignableFrom(_from);

    /// <summary>Creates the storage for a T, with the initial value for designer data.</summary>
    public override void Init<T>()
    {
        store = null;
        // Generic types get no store, so Convert falls back to the default of T for them.
        if (typeof(T).IsGenericType)
            return;
        if (typeof(EngineObject).IsAssignableFrom(typeof(T)))
            store = new ObjectStore();
        else
            store = ExType.CreateDefaultSerialization<T>() switch
            {
                null => null,
                string text => new StringStore { value = text },
                IConvertible value when ExSystemObject.TryCast(value, out double number) => new NumberStore { value = number },
                var other => new CustomStore { value = other },
            };
    }

    public override T Convert<T>(IBindingDataType _bindedValue)
    {
        if (_bindedValue?.Value is { } value && EngineObject.IsAlive(value))
            return (T)value;
        return store == null ? default : store.Get<T>();
    }

    public class CustomStore : IValueStore
    {
        public object value;

        public T Get<T>() => (T)value;
    }

    public class NumberStore : IValueStore
    {
        public double value;

        public T Get<T>() => ExSystemObject.Cast<T>(value);
    }

    public class StringStore : IValueStore
    {
        public string value;

        public T Get<T>() => ExSystemObject.Cast<T>(value);
    }

    public class ObjectStore : IValueStore
    {
        public EngineObject value;

        /// <summary>
        /// An object of another type gives the default instead of a failed cast.
        /// </summary>
        public T Get<T>() => value is T fitting ? fitting : default;
    }
}
