namespace Vantor.SDK;

/// <summary>Fills the item cell or the list of item cells on its object without code: `ShowsItems: { items: [ wheat 5 ] }`.</summary>
public class ShowsItems : SceneComponent
{
    [Stored, Description("a single cell shows the first")] List<Item> items = [];
    [Stored, Description("shows the amounts as needed, after the counts that the player owns")] bool showOwned;

    protected override void WhenEnabled()
    {
        Player.OnLoaded += OnLoaded;
        Show();
    }

    protected override void WhenDisabled() => Player.OnLoaded -= OnLoaded;

    void OnLoaded(Player player, bool isFirstLoad) => Show();

    void Show()
    {
        if (SceneObject.Get<GUIList>() is var list && list != null)
            list.ShowItems(items, showOwned);
        else
            SceneObject.Get<ItemPrefab>().Init(items.First(), showOwned);
    }
}
