namespace Vantor.SDK;

/// <summary>The base of records that are separate assets.</summary>
public abstract class LegacyData : DataAsset
{
    public int id;
    public Sprite icon;

    public abstract Type AspectType { get; }
}
