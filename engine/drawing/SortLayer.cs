namespace Vantor.Engine;

/// <summary>A named level of the common sorting: everything on a layer of greater value is drawn later.</summary>
public readonly record struct SortLayer(int Id)
{
    public string Name => SortLayers.Info(Id).Name;
    public int Value => SortLayers.Info(Id).Value;

    public override string ToString() => Name;
}
