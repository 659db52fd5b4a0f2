namespace Vantor.SDK;

/// <summary>Lists the content that an object loads later.</summary>
public interface IAssetReferenceContainer
{
    IEnumerable<ContentReference> GetAssetReferences();
}
