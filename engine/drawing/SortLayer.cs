namespace Vantor.Engine;

/// <summary>A named level of the common sorting: everything on a layer of greater value is drawn later.</summary>
public readonly record struct SortLayer(int Id)
{
    public string Name => SortLayers.NameOf(Id);
    public int Value => SortLayers.ValueOf(Id);

    public override string ToString() => Name;
}
