namespace Vantor.SDK;

/// <summary>A reference to a component of a template that should also be a <typeparamref name="TApi"/>.</summary>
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
