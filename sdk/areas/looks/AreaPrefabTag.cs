/*
 * Writes the shortened price of its area into a text and places the tag inside the area. Init
 * needs Owner to be set, while Apply does nothing without it, so it can run earlier. While
 * enabled, the tag rewrites the price whenever an area opens or closes.
 */
namespace Vantor.SDK;

/// <summary>The price tag that stands in a locked area.</summary>
public class AreaPrefabTag : AreaPrefab
{
    [Description("its place, as shares of the area's width and depth")]
    public Vector2 Position = new(0.5f);

    [Description("each share is up to so much more or less")]
    public Vector2 Random;

    [Stored, Description("shows what the price is worth in coins")]
    Text price;

    public virtual void Apply()
    {
        if (price != null && Owner != null)
            price.text = Owner.BasicPrice.ToStringShortened();
    }

    public void Set(Area area)
    {
        Owner = area;
        Apply();
    }

    /// <summary>Under some rules the price changes when any area opens.</summary>
    public void OnUnlocked(Area area, bool unlocked) => Apply();

    public override void Init()
    {
        Apply();
        // Clamping keeps the tag within the area. With Position.X 0.5, Random.X 0.2 and a width of
        // 10, it stands 3 to 7 from the lower edge.
        var share = Vector2.Clamp(Position + new Vector2(Dice.Range(-Random.X, Random.X), Dice.Range(-Random.Y, Random.Y)), Vector2.Zero, Vector2.One);
        Transform.Position = Owner.ZoneBorder.Min.SetY(0) + Owner.Size * new Vector3(share.X, 0, share.Y);
    }

    protected override void WhenStarted() => Apply();
    protected override void WhenEnabled() => Area.OnGlobalUnlocked += OnUnlocked;
    protected override void WhenDisabled() => Area.OnGlobalUnlocked -= OnUnlocked;
}
