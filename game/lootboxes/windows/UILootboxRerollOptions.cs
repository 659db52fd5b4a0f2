namespace Vantor.Game;

/// <summary>Fills a list of <see cref="UILootboxBuyButton"/> with the lootboxes that are offered after the bound one.</summary>
public class UILootboxRerollOptions : BindLabel<ICollectionLootbox, GUIList>, IViewModel
{
    UILootboxReward mainWindow;

    public BDBool GotMultiple { get; } = new();

    public static List<ICollectionLootbox> FindRerollOptions(ICollectionLootbox lootbox) =>
        lootbox != null && EntityCollections.Current is var entity && entity != null
            ? entity.Lootboxes.FindAll(offer => lootbox.RerollsID.Contains(offer.LootboxId))
            : [];

    protected override void WhenCreated()
    {
        base.WhenCreated();
        mainWindow = SceneObject.GetAbove<UILootboxReward>(true);
        if (mainWindow == null)
            EngineLog.Warning("UILootboxReward was not found in parents.", this);
    }

    protected override void Render()
    {
        if (Player.Current == null || !Player.Current.IsLoaded)
            return;
        var shown = Value;
        var options = FindRerollOptions(shown);
        target.Clear();
        for (var i = 0; i < options.Count; i++)
            target.GetItem<UILootboxBuyButton>(i).Init(options[i], mainWindow, thisChest: options[i] == shown, description: options.Count < 2);
        GotMultiple.Value = options.Count > 1;
    }
}
