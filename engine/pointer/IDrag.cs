namespace Vantor.Engine;

/// <summary>Handles each move of a drag that began on its object, wherever the pointer is. Only objects with this handler can be dragged.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent e);
}
