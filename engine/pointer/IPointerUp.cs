namespace Vantor.Engine;

/// <summary>Hears the end of a press that its object got: the release, or a drag that took the press away.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent e);
}
