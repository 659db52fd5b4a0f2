namespace Vantor.Engine;

/// <summary>Hears that the pointer left its object and what lies below it.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
