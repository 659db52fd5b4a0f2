namespace Vantor.SDK;

/// <summary>The pictures of the standard icons.</summary>
[DataAsset(DataAssetAttribute.Flags.Config)]
public class IconManager : DataAssetInstance<IconManager>
{
    [Stored] Dict icons = new();

    /// <summary>Null for an icon without a picture.</summary>
    public static Sprite Get(Icons _icon) => Instance.icons.Get(_icon);

    public class Dict : IEnumDictionary<Icons, int, Sprite>;
}
