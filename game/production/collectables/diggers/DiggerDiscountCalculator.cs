/*
 * Sums the active effects of each category and keeps the results for GetDiscount. The effects
 * table is filled once from discountsData and says which effects count for a category. Every load
 * recalculates all its categories, while an effect that starts or finishes recalculates only those
 * that list it.
 */
namespace Vantor.Game;

/// <summary>Turns the player's active effects into one discount for each kind of digging.</summary>
public class DiggerDiscountCalculator : SceneComponent
{
    [Stored, Description("keep the sum of each category below 1")]
    List<DiggerDiscount> discountsData = [];

    readonly Dictionary<DiggerCategory, List<DiscountEffect>> effects = [];
    /// <summary>
    /// Discount is the share saved: at 0.25, PayPart values 3 of the tool at 3 / 0.75 = 4.
    /// </summary>
    readonly Dictionary<DiggerCategory, (float Discount, bool IsTemporary)> discounts = [];

    public static event Action<DiggerCategory> OnCategoryDiscountChanged;

    public static DiggerDiscountCalculator Instance { get; private set; }

    /// <summary>There is no discount in a scene without a calculator.</summary>
    public static (float Discount, bool IsTemporary) GetDiscount(DiggerCategory category) =>
        Instance == null ? default : Instance.discounts.GetValueOrDefault(category);

    /// <summary>Takes that many of the tool, and returns what they are worth without the discount. Returns 0 when the player has fewer.</summary>
    public static double PayPart(EntityCollectable digger, double count, float discount) =>
        count > 0 && digger.Player.Items().RemoveItem(digger.ItemRequiredID, count, digger.ViewGameObject) ? Math.Round(count / (1 - discount)) : 0;

    protected override void WhenCreated()
    {
        Instance = this;
        // Entries with the same category are merged. None is left out, so its discount stays at
        // the default of 0.
        foreach (var data in discountsData)
            if (data.category != DiggerCategory.None)
                effects.GetOrNew(data.category).AddRange(data.discountEffects);
        Player.OnAfterLoaded += CalculateAll;
        PlayerEffects.OnEffectStart += OnEffectChanged;
        PlayerEffects.OnEffectFinish += OnEffectChanged;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= CalculateAll;
        PlayerEffects.OnEffectStart -= OnEffectChanged;
        PlayerEffects.OnEffectFinish -= OnEffectChanged;
    }

    void CalculateAll(Player player, bool isFirstLoad)
    {
        foreach (var category in effects.Keys)
            Calculate(category);
    }

    void OnEffectChanged(EffectData changed)
    {
        foreach (var (category, list) in effects)
            if (list.Exists(effect => effect.effectData.Entry == changed))
                Calculate(category);
    }

    void Calculate(DiggerCategory category)
    {
        // The sum starts from zero each time, so an effect that is no longer active simply drops
        // out.
        var (discount, isTemporary) = (0f, false);
        foreach (var entry in effects[category])
            if (entry.effectData.Entry is var effect && effect != null && effect.IsActive)
            {
                discount += entry.value;
                // One active effect that is not permanent marks the whole sum as temporary: 0.1
                // permanent and 0.15 timed give (0.25, true).
                isTemporary |= !effect.IsPermanent;
            }
        discounts[category] = (discount, isTemporary);
        // Raised after the result is stored, so a handler that calls GetDiscount gets the new
        // value. It is raised even when the sum is unchanged.
        OnCategoryDiscountChanged?.Invoke(category);
    }
}
