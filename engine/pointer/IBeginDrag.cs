namespace Vantor.Engine;

/// <summary>Handles the start of a drag, when a press on its object has moved far enough.</summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
