namespace Vantor.Game;

/// <summary>The base of upgrades that multiply a value of everything that their owner makes.</summary>
public abstract class UpgradeProductValue : UpgradeData
{
    public float Multiplier = 1;

    // Another upgrade may remove a recipe before this one is taken back.
    readonly List<int> products = [];

    protected abstract GamePricing.Recalculator<double> Values { get; }

    public void Multiply(ref double value) => value *= Multiplier;

    protected override void OnActivated()
    {
        var jobs = Owner.GetData<ComponentJobQueueData>();
        if (jobs == null)
        {
            EngineLog.Error($"{GetType().Name} require JobQueue component", Owner);
            return;
        }
        foreach (var recipe in jobs.RecipeList)
        {
            products.Add(recipe.Item.id);
            Values.Register(recipe.Item.id, this, Multiply);
        }
    }

    protected override void OnDeactivated()
    {
        foreach (var id in products)
            Values.Unregister(id, this);
        products.Clear();
    }
}
