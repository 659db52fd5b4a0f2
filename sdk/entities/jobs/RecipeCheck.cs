namespace Vantor.SDK;

/// <summary>Finds recipes and shop packs that the player could never reach.</summary>
sealed class RecipeCheck : ContentCheck
{
    public override string Rule => "Recipes and shop packs stand in the order of their levels.";

    // Windows stop at the first locked recipe, and the shop stops at the first pack above the player's level.
    public override void Run(ContentReport report)
    {
        report.ForEach<ComponentJobQueueData>((path, queue) =>
        {
            for (var i = 1; i < queue.RecipeList.Count; i++)
                if (queue.RecipeList[i].level < queue.RecipeList[i - 1].level)
                    report.Add(path, queue, nameof(queue.RecipeList), $"the recipe of {queue.RecipeList[i].Item.Name} stands behind one of a higher level");
        });
        report.ForEach<ComponentShopData>((path, shop) =>
        {
            for (var i = 1; i < shop.ShopPacks.Length; i++)
                if (shop.ShopPacks[i].level < shop.ShopPacks[i - 1].level)
                    report.Add(path, shop, "shopPacks", $"the pack of level {shop.ShopPacks[i].level} stands behind one of a higher level");
        });
    }
}
