namespace Vantor.SDK;

/// <summary>
/// One kind of boost. It is only a number that other code reads with <see cref="PlayerEffects.GetEffectValue"/>, and that is 0 while the player does
/// not have it.
/// </summary>
[AssetHome("databases/effects")]
public class EffectData : DatabaseEntry<EffectDatabase, EffectData, EffectDatabase.CategorySettings>
{
    /// <summary>What happens when the player has the same effect several times.</summary>
    public enum CollisionType : byte
    {
        /// <summary>The strongest works, the others wait for it to end.</summary>
        Queue = 0,
        /// <summary>All work, and their values are added.</summary>
        SumLevel = 1,
        /// <summary>All run at the same time, but only the strongest counts.</summary>
        MaxLevel = 2,
    }

    [Stored] StringLocale localizedName = new(), description = new();
    [Stored, Description("what an increase is called")] string increaseDescription = "";
    [Stored, Description("the effect's number as a formula; L is the player's level, P the power with which the effect was started")]
    Expression value = new();
    [Stored, Description("what happens when the player has the effect several times")] CollisionType collisionType;

    public StringLocale LocalizedName => localizedName;
    public StringLocale Description => description;
    public string IncreaseDescription => increaseDescription;

    /// <summary>Whether the player has the effect now.</summary>
    public bool IsActive => PlayerEffects.Current != null && PlayerEffects.Current.GetEffectValue(this) > 0;

    /// <summary>Whether the player has it permanently.</summary>
    public bool IsPermanent => GetEffectTimeData.baseTimer == Effect.Endless;

    /// <summary>The seconds until the effect ends. It is meaningless while the player does not have the effect.</summary>
    public int SecondsTill => Effect.SecondsTo(GetEffectTimeData.endTime);

    /// <inheritdoc cref="PlayerEffects.GetTimeData"/>
    public (long endTime, int timer, int baseTimer) GetEffectTimeData => PlayerEffects.Current.GetTimeData(this);

    internal CollisionType Collision => collisionType;

    public double Value(int playerLevel, int power) => Math.Max(value.Evaluate(new("L", playerLevel), new("P", power)), 0);
}
