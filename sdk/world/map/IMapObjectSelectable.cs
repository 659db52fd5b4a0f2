namespace Vantor.SDK;

/// <summary>Hears that it is the one selected.</summary>
public interface IMapObjectSelectable : IMapObject
{
    void Select();
    void Deselect();
}
