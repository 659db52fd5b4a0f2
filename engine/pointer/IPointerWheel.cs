namespace Vantor.Engine;

/// <summary>Handles mouse wheel movement over its object.</summary>
public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent e);
}
