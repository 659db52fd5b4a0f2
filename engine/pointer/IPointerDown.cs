namespace Vantor.Engine;

/// <summary>Hears presses on its object, and on what lies below it without a hearer of its own.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
