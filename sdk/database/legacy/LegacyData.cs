namespace Vantor.SDK;

/// <summary>Base of records that stand in assets of their own.</summary>
public abstract class LegacyData : DataAsset
{
    public int id;
    public Sprite icon;

    public abstract Type AspectType { get; }
}
