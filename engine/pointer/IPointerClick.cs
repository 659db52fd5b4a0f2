namespace Vantor.Engine;

/// <summary>Hears presses that were released on the same object. One that ends a drag of the object itself comes too, marked as such.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}
