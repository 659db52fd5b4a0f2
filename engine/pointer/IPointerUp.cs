namespace Vantor.Engine;

/// <summary>Handles the end of a press on its object, either by release or because a drag took the press over.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
