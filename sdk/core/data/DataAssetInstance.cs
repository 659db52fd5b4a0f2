namespace Vantor.SDK;

/// <summary>The base of configuration assets that exist only once: <c>class Prices : DataAssetInstance&lt;Prices&gt;</c>.</summary>
[DataAsset]
public abstract class DataAssetInstance<T> : DataAsset where T : DataAssetInstance<T>
{
    static T instance;

    /// <summary>Null when the content has none.</summary>
    public static T Instance
    {
        get
        {
            if (instance == null)
                instance = DataManager.Get<T>();
            return instance;
        }
    }
}
