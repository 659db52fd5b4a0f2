namespace Vantor.Game;

/// <summary>Lets recipes make more.</summary>
public class UpgradeIncraseProduceCount : UpgradeModifyRecipe
{
    [Description("each product, with how many more of it a job makes")]
    public Item[] ProduceChanges = [new()];

    // Another upgrade may remove a recipe before this one is taken back.
    readonly List<(ItemCraftData Recipe, double Count)> added = [];

    protected override void SetForJob(ComponentJobQueueData job, bool isActive)
    {
        for (var i = ProduceChanges.Length - 1; isActive && i >= 0; i--)
            if (job.GetRecipe(ProduceChanges[i].id) is { } recipe)
                added.Add((recipe, ProduceChanges[i].Count));
            else
                EngineLog.Error("Recipe for item " + ProduceChanges[i].Name + " not found in " + Owner.name, Owner);
        foreach (var (recipe, count) in added)
            recipe.Item.Count += isActive ? count : -count;
    }
}
