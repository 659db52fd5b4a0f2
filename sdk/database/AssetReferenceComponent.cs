namespace Vantor.SDK;

/// <summary>Gives an entry an asset or template, such as its portrait in a window.</summary>
public class AssetReferenceComponent : IDatabaseComponent, IDatabaseComponentContainer
{
    [Stored] EngineObject asset;

    public EngineObject Asset => asset;

    public IEnumerable<EngineObject> GetAssets() => [asset];
}
