/*
 * Computes how much a storage grows, from one formula for the base and one for the bonus capacity,
 * both fed with an upgrade index as NU. With an owner, the values are evaluated afresh at each
 * access. Data restored from a save has none and returns the numbers written by Serialize.
 * StorageExtensionCalculator sums the values for the current index, while ExtensionDescription
 * asks for chosen indices to show a gain.
 */
namespace Vantor.Game;

public class StorageExtensionData : ExtensionData<PlayerItems.Storage>
{
    [Stored, Description("left out, the first storage")]
    string storageName;

    /// <summary>
    /// With this default, index 3 adds 30 and index 0 adds nothing.
    /// </summary>
    [Stored, Description("what is added to the capacity; NU is the index of the owner's first active pack, or -1")]
    Expression capacityIncreaseExpression = new("NU * 10");

    [Stored, Description("counts in place of the formula for data without an owner")]
    double capacityIncrease;

    [Stored, Description("what is added to the bonus capacity")]
    Expression bonusCapacityIncreaseExpression = new("NU * 5");

    [Stored, Description("counts in place of the formula for data without an owner")]
    double bonusCapacityIncrease;

    public string StorageName => storageName;
    public Expression CapacityIncreaseExpression => capacityIncreaseExpression;
    public Expression BonusCapacityIncreaseExpression => bonusCapacityIncreaseExpression;
    /// <summary>
    /// Null while there are no current player items; the calculator's Add refuses such a key.
    /// </summary>
    public PlayerItems.Storage Storage => PlayerItems.Current == null ? null : PlayerItems.Current.GetStorage(storageName);
    /// <summary>
    /// Needs an Extension, which CapacityIncrease and BonusCapacityIncrease check before they read
    /// it.
    /// </summary>
    public int CurrentUpgradeIndex => Extension.GetOwner().GetData<ComponentUpgradesData>() is { } upgrades ? upgrades.CurrentUpgradeIndex : -1;

    /// <summary>The level at which its building can grow, or null if the player has reached it or there is none.</summary>
    public int? MissingLevel
    {
        get
        {
            // The data may be that of a step already taken.
            var level = Extension.GetOwner().GetData<ComponentUpgradesData>().NextUpgrade.NeededPlayerLevel;
            // At player level 7 a needed level of 9 gives 9; from level 9 on it gives null, as
            // does a needed level above the maximum.
            return Player.Current.level < level && level <= PlayerExperience.Maxlevel ? level : null;
        }
    }

    public double CapacityIncrease => Extension != null ? GetIncreaseBaseCapacity(CurrentUpgradeIndex) : capacityIncrease;
    public double BonusCapacityIncrease => Extension != null ? GetIncreaseBonusCapacity(CurrentUpgradeIndex) : bonusCapacityIncrease;

    public double GetIncreaseBaseCapacity(int upgradeIndex) => Evaluate(capacityIncreaseExpression, upgradeIndex);

    public double GetIncreaseBonusCapacity(int upgradeIndex) => Evaluate(bonusCapacityIncreaseExpression, upgradeIndex);

    public double GetIncreaseCapacity(int upgradeIndex, bool bonusIsActive) =>
        GetIncreaseBaseCapacity(upgradeIndex) + (bonusIsActive ? GetIncreaseBonusCapacity(upgradeIndex) : 0);

    /// <summary>
    /// Includes the bonus only while it is active on the storage, which must exist here.
    /// </summary>
    public override double GetIncreaseCapacity(int upgradeIndex) => GetIncreaseCapacity(upgradeIndex, Storage.BonusIsActive);

    public override PlayerItems.Storage GetKey() => Storage;

    public override double GetCurrentCapacity() => Storage.Capacity;

    public override Sprite GetIcon() => Icons.storage.GetSprite();

    /// <summary>Writes the values of the formulas, because other scenes have no owner to evaluate them for.</summary>
    public override JsonObject Serialize()
    {
        // The properties are read, not the fields, so live data saves its evaluated values and
        // restored data passes its numbers on unchanged.
        var json = base.Serialize();
        (json["sn"], json["ci"], json["bci"]) = (storageName, CapacityIncrease, BonusCapacityIncrease);
        return json;
    }

    public override void Deserialize(JsonObject json)
    {
        base.Deserialize(json);
        (storageName, capacityIncrease, bonusCapacityIncrease) = (json.Get<string>("sn"), json.Get("ci", 0d), json.Get("bci", 0d));
    }

    /// <summary>
    /// Each formula is rounded up by itself, so 2.5 for the base and 2.5 for the bonus make 6
    /// together, not 5.
    /// </summary>
    double Evaluate(Expression formula, int upgradeIndex) => Extension == null ? 0 : Math.Ceiling(formula.Evaluate(new("NU", upgradeIndex)));
}
