namespace Vantor.Engine;

/// <summary>Handles the end of a drag that began on its object.</summary>
public interface IEndDrag
{
    void OnEndDrag(PointerEvent e);
}
