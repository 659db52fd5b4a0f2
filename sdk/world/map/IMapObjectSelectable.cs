namespace Vantor.SDK;

/// <summary>A map object that is notified when it is selected.</summary>
public interface IMapObjectSelectable : IMapObject
{
    void Select();
    void Deselect();
}
