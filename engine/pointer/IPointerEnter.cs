namespace Vantor.Engine;

/// <summary>Handles the pointer entering its object or a descendant.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent e);
}
