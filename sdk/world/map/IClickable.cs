namespace Vantor.SDK;

/// <summary>Hears taps on its object of the world.</summary>
public interface IClickable
{
    void OnTap();
}
