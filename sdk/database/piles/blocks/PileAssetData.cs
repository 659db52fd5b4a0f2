namespace Vantor.SDK;

/// <summary>Gives an entry assets of any kind.</summary>
public class PileAssetData : PileData
{
    public EngineObject[] Assets = [];

    public PileAssetData() { }
    public PileAssetData(params EngineObject[] assets) => Assets = assets;

    public void Add(EngineObject asset) => Assets = [.. Assets ?? [], asset];
}
