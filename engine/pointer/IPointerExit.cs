namespace Vantor.Engine;

/// <summary>Handles the pointer leaving its object and its descendants.</summary>
public interface IPointerExit
{
    void OnPointerExit(PointerEvent e);
}
