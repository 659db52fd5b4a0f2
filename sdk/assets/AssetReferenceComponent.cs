namespace Vantor.SDK;

/// <summary>A component of a template, which is meant to be a <typeparamref name="TApi"/> as well.</summary>
public class AssetReferenceComponent<TAsset, TApi> : ContentReference<TAsset> where TAsset : SceneComponent where TApi : class
{
    public AssetReferenceComponent() { }
    public AssetReferenceComponent(string guid) : base(guid) { }
}

/// <summary>A component of a template.</summary>
public class AssetReferenceComponent<TAsset> : AssetReferenceComponent<TAsset, TAsset> where TAsset : SceneComponent
{
    public AssetReferenceComponent() { }
    public AssetReferenceComponent(string guid) : base(guid) { }
}
