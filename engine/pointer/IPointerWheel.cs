namespace Vantor.Engine;

/// <summary>Hears the wheel turn over its object.</summary>
public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent e);
}
