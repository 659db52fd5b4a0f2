namespace Vantor.Engine;

/// <summary>A named sorting layer. Layers with greater values are drawn later.</summary>
public readonly record struct SortLayer(int Id)
{
    public string Name => SortLayers.NameOf(Id);
    public int Value => SortLayers.ValueOf(Id);

    public override string ToString() => Name;
}
