namespace Vantor.Engine;

/// <summary>Hears each move of a drag that began on its object, wherever the pointer is. Only objects with such a hearer are dragged.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
