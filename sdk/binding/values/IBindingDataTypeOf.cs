namespace Vantor.SDK;

/// <summary>A bindable value read and written as a T. One value may have several such faces.</summary>
public interface IBindingDataType<T> : IBindingDataType
{
    new T Value { get; set; }

    object IBindingDataType.Value
    {
        get => Value;
        set => Value = (T)value;
    }
}
