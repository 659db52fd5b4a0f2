namespace Vantor.Engine;

/// <summary>Handles a press and release on the same object. A release that ends a drag of the object itself is reported too, marked as a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
