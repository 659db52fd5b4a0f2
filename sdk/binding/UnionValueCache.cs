using System.Reflection;

namespace Vantor.SDK;

/// <summary>Builds unions of one type. Of its alternatives, the first that fits is taken.</summary>
sealed class UnionValueCache<TUnion>
{
    readonly ConstructorInvoker constructor;
    readonly Alternative[] types;

    // The constructor's arguments: the index, then one value for each alternative. The array is reused.
    readonly object[] arguments;

    public UnionValueCache()
    {
        types = Array.ConvertAll(typeof(TUnion).GetGenericArguments(),
            type => (Alternative)Activator.CreateInstance(typeof(Alternative<>).MakeGenericType(typeof(TUnion), type)));
        constructor = ConstructorInvoker.Create(typeof(TUnion).GetConstructors(BindingFlags.Instance | BindingFlags.NonPublic)[0]);
        arguments = new object[types.Length + 1];
    }

    /// <summary>
    /// Builds the union from a bindable value. If that has several typed interfaces, the first matching alternative is used.
    /// </summary>
    public TUnion Invoke(IBindingDataType _binding)
    {
        for (var i = 0; i < types.Length; i++)
            if (types[i].TryRead(_binding, out var value))
                return Make(i, value);
        throw new InvalidCastException();
    }

    public TUnion InvokeForValue(object _value) => Make(Array.FindIndex(types, type => type.Type.IsInstanceOfType(_value)), _value);

    /// <summary>Converts to the union itself if the converter supports that, or else to the first alternative that it supports.</summary>
    public TUnion Convert(BindingConverter _converter, IBindingDataType _found)
    {
        var from = _found?.Value?.GetType();
        if (!_converter.CanConvertTo(from, typeof(TUnion)))
            foreach (var type in types)
                if (_converter.CanConvertTo(from, type.Type))
                    return InvokeForValue(type.Convert(_converter, _found));
        return _converter.Convert<TUnion>(_found);
    }

    TUnion Make(int _index, object _value)
    {
        if (_index < 0)
            throw new InvalidCastException();
        arguments[0] = _index;
        arguments[_index + 1] = _value;
        var union = (TUnion)constructor.Invoke(arguments.AsSpan());
        arguments[_index + 1] = null;
        return union;
    }

    abstract class Alternative
    {
        public abstract Type Type { get; }
        public abstract bool TryRead(IBindingDataType _binding, out object _value);
        public abstract object Convert(BindingConverter _converter, IBindingDataType _found);
    }

    sealed class Alternative<T> : Alternative
    {
        public override Type Type => typeof(T);

        public override bool TryRead(IBindingDataType _binding, out object _value)
        {
            _value = _binding is IBindingDataType<T> typed ? typed.Value : _binding.Value;
            return _binding is IBindingDataType<T> || _value is T;
        }

        public override object Convert(BindingConverter _converter, IBindingDataType _found) => _converter.Convert<T>(_found);
    }
}
