namespace Vantor.SDK;

/// <summary>A bindable value that is read and written as a T. One value may implement this interface for several types.</summary>
public interface IBindingDataType<T> : IBindingDataType
{
    new T Value { get; set; }

    object IBindingDataType.Value
    {
        get => Value;
        set => Value = (T)value;
    }
}
