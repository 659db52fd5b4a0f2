namespace Vantor.SDK;

/// <summary>Turns itself into a T where a graph connects it to an input of that type.</summary>
public interface IDirectConvertible<T>
{
    T ConvertToValue();
}
