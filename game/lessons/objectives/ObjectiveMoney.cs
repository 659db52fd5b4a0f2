/*
 * Derives a currency goal from one production run of each building whose recipe yields that
 * currency, scaled by Koef. Generate sets the goal and resets the progress; Serialize and
 * Deserialize carry both, with the run count, through a save.
 */
namespace Vantor.Game;

/// <summary>An amount of a currency to earn. It is worked out from the player's buildings that make this currency.</summary>
public class ObjectiveMoney : Objective
{
    [Description("how many times each of these buildings has to pay")]
    public float Koef = 1;

    public double Required;

    [Description("the number of production runs that are expected")]
    public int ClickCount;

    public double Progress;

    /// <summary>The amount is rounded up to whole hundreds.</summary>
    public void Generate(ItemData currency)
    {
        var (producers, income) = (0, 0d);
        foreach (var producer in PlayerEntities.Current.GetEntities<EntityProducer>())
            if (producer.jobs.GetRecipe(currency) is { } recipe)
            {
                producers++;
                income += recipe.Item.Count;
            }
        Progress = 0;
        // An income of 130 with a Koef of 2 gives 2.6, rounded up to 3, so 300 is required.
        // Without such buildings it is 0.
        Required = Math.Ceiling(income * Koef * 0.01f) * 100;
        ClickCount = (int)MathF.Ceiling(Koef * producers);
    }

    public override JsonObject Serialize() => new(base.Serialize()) { ["p"] = Progress, ["m"] = Required, ["c"] = ClickCount };

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Required = Math.Round(_data.Get("m", 0d));
        Progress = Math.Round(_data.Get("p", 0d));
        ClickCount = _data.Get("c", -1);
        // A missing or non-positive count is estimated from all producers, whatever they make, so
        // it can exceed the count from Generate.
        if (ClickCount <= 0)
            ClickCount = (int)MathF.Ceiling(Koef * PlayerEntities.Current.GetEntities<EntityProducer>().Count);
    }
}
