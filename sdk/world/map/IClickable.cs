namespace Vantor.SDK;

/// <summary>A component that handles taps on its world object.</summary>
public interface IClickable
{
    void OnTap();
}
