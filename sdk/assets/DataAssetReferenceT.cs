namespace Vantor.SDK;

public class DataAssetReferenceT<T> : ContentReference<T> where T : DataAsset
{
    public DataAssetReferenceT() { }
    public DataAssetReferenceT(string guid) : base(guid) { }
}
