namespace Vantor.Engine;

/// <summary>Handles presses that may become a drag of its object.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent e);
}
