namespace Vantor.Engine;

/// <summary>Hears that the pointer came onto its object or what lies below it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
