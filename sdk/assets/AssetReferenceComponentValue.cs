namespace Vantor.SDK;

/// <summary>Any component of a template that is a <typeparamref name="TApi"/>.</summary>
public class AssetReferenceComponentValue<TApi> : AssetReferenceComponent<SceneComponent, TApi> where TApi : class
{
    public AssetReferenceComponentValue() { }
    public AssetReferenceComponentValue(string guid) : base(guid) { }
}
