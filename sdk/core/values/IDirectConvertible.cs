namespace Vantor.SDK;

/// <summary>Converts itself to a T when a graph connects it to an input of that type.</summary>
public interface IDirectConvertible<T>
{
    T ConvertToValue();
}
