namespace Vantor.Engine;

/// <summary>Handles presses on its object and on descendants that have no handler of their own.</summary>
public interface IPointerDown
{
    void OnPointerDown(PointerEvent e);
}
