/*
 * Prices two actions on a plant: the harvest, which a category discount can lower, and the
 * clearing of a dead plant, which has its own tool and count. Init subscribes to discount changes
 * and UpdateDiscount stores the result, which Discount and IsDiscount hide once the plant is dead.
 * Deposit fills DepositedCount, which is saved, lowers both prices and is reset by a successful
 * Collect.
 */
namespace Vantor.Game;

/// <summary>A plant whose harvest costs its tool. Clearing it when it is dead has a price of its own.</summary>
public class EntityDiggerPlant : EntityPlant, IDepositable, IDiscountable
{
    [Stored, Id(typeof(ItemDatabase)), Description("the tool that clears the dead plant")]
    int destroyItemRequired;

    [Description("how many of destroyItemRequired its removal costs")] public double DestroyItemCount = 1;

    [Stored, Description("which discount its harvest gets")]
    DiggerCategory category;

    float discount;
    bool isDiscount;

    public DiggerCategory Category => category;
    public double DepositedCount { get; private set; }
    public float Discount => IsDead ? 0 : discount;
    public bool IsDiscount => !IsDead && isDiscount;

    /// <summary>
    /// With 8 needed, 2 deposited and a discount of 0.25, this is 6 * 0.75 = 4.5, which Math.Round
    /// takes to the even neighbour, 4.
    /// </summary>
    public Item UsePrice => new(ItemRequiredID, Math.Round((ItemCount - DepositedCount) * (1 - Discount)));
    public Item DestroyPrice => new(destroyItemRequired, DestroyItemCount - DepositedCount);

    /// <summary>Its fruit is dug up in the garbage window, which serves only what is collectable.</summary>
    public override bool IsCollectable => IsDead || GotDrop();

    public override bool CanCollect => IsCollectable && CheckCanCollect();

    public override void Init()
    {
        base.Init();
        DiggerDiscountCalculator.OnCategoryDiscountChanged -= UpdateDiscount;
        DiggerDiscountCalculator.OnCategoryDiscountChanged += UpdateDiscount;
        UpdateDiscount(category);
    }

    public override void Deinit()
    {
        base.Deinit();
        DiggerDiscountCalculator.OnCategoryDiscountChanged -= UpdateDiscount;
    }

    public override JsonObject Serialize()
    {
        var record = base.Serialize();
        record["ird"] = DepositedCount;
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        DepositedCount = _data.Get("ird", 0d);
        base.Deserialize(_data);
    }

    /// <summary>One tool is enough, because the price can be paid in parts.</summary>
    public bool CheckCanCollect() => CurrentAnimation == null && (IsFree || Player.Items().ItemCount(ItemRequiredID) > 0);

    public override CollectResult Collect(bool forced, ItemData tool = null)
    {
        if (jobs == null || IsDestroyed)
            return CollectResult.UnknownError;
        // A tool other than the required one costs a single unit of itself. Otherwise the state of
        // the plant decides which price applies.
        var price = tool != null && tool != ItemRequired ? new Item(tool, 1) : IsDead ? DestroyPrice : UsePrice;
        var isPaid = UseItem && !forced && price.Data != null;
        // Checked before the claim, while the tools are taken only after it, so a failed claim
        // costs nothing.
        if (isPaid && !Player.Items().CanRemoveItem(price.id, price.Count))
            return CollectResult.RequiredItemError;
        // Kept from before the claim, so that the choice of claim and the final Destroy follow the
        // same state.
        var wasDead = IsDead;
        if (wasDead ? !TryCollect(false) : !jobs.ClaimDrop(false))
            return CollectResult.UnknownError;
        if (isPaid)
            Player.Items().RemoveItem(price, ViewGameObject);
        DepositedCount = 0;
        if (wasDead)
            Destroy();
        return CollectResult.Success;
    }

    public override void RemoveItem(int itemId, double count, SceneObject source) => base.RemoveItem(itemId, UsePrice.Count, source);

    /// <summary>
    /// Ignores the given count in favour of UsePrice, as RemoveItem does, so both work with the
    /// discounted rest.
    /// </summary>
    public override bool CanRemoveItem(int itemId, double count) => base.CanRemoveItem(itemId, UsePrice.Count);

    public void Deposit(double value) => DepositedCount += DiggerDiscountCalculator.PayPart(this, value, Discount);

    public void UpdateDiscount(DiggerCategory changed)
    {
        if (changed == category)
            (discount, isDiscount) = DiggerDiscountCalculator.GetDiscount(category);
    }
}
