namespace Vantor.Engine;

/// <summary>Hears that a press on its object moved far enough to be a drag.</summary>
public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent e);
}
