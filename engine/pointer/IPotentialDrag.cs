namespace Vantor.Engine;

/// <summary>Hears presses from which a drag of its object may come.</summary>
public interface IPotentialDrag
{
    void OnPotentialDrag(PointerEvent e);
}
