/*
 * Checks the storage windows: what each building lists, how holding a price tag sells goods, how
 * picked goods are loaded into a building, and the landmark stamps in the quest book. Most checks
 * compare short texts built from the cells on screen, so one assertion covers names and counts
 * together. The loader isn't part of the barn's window; a helper builds one from interface
 * templates and fills its private fields by reflection before switching it on.
 */
using System.Reflection;

namespace Cloverfold.Tests;

public class WarehouseTests
{
    static List<StorageItemPrefab> Cells => Play.Find("Shelves/Goods").GetAllBelow<StorageItemPrefab>();

    /// <summary>
    /// The set sorts the texts, so the result doesn't depend on the order of the shelves, for
    /// example "apple 3, corn 5, wheat 12". Two cells with the same name and count would merge into
    /// one.
    /// </summary>
    static string Goods => string.Join(", ", new SortedSet<string>(Cells.ConvertAll(static cell => $"{cell.Name.Value} {cell.Count.Value}")));

    static string Capacity => Play.Find("storage/Body/Room/Bar/Count").Get<Text>().text;

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void Each_building_opens_its_own_storage_and_the_tabs_sort_the_goods(LanguageCode language)
    {
        Farm.Open(level: 2);
        Language.SwitchLanguage(language);
        // Planks go to the shed (7 of 40). Wheat, corn, apples, eggs and bread fill the barn: 12 +
        // 5 + 3 + 4 + 2 = 26 of 80. Coins and the tea tin count in neither.
        Pantry.Give("wheat 12, corn 5, apple 3, egg 4, bread 2, plank 7, coin 90, tea-tin 1");
        var asked = new List<string>();
        PlayerItems.Storage.OnUpgradeRequested += storage => asked.Add(storage.StorageName);

        Valley.Tap("tool-shed");
        Play.Wait(2);
        Play.Look($"shed-{language}");
        Assert.Equal(("plank 7", "7/40", false), (Goods, Capacity, Play.Shows("Body/Kinds") || Play.Shows("Sale/Sell")));

        Play.Tap(SimulatedPlayer.PlaceOf(Play.Find("storage/Tabs").GetBelow<UIStorageTabView>().SceneObject));
        Play.Wait(0.5f);
        Play.Look($"barn-{language}");
        // The tab lists only part of the barn's goods, but the bar counts all of them: eggs and
        // bread are in the 26 and not in the list.
        Assert.Equal(("apple 3, corn 5, wheat 12", "26/80"), (Goods, Capacity));

        Play.Tap("storage_handmade".Localize());
        Assert.Equal(("bread 2", false), (Goods, Play.Shows("Sale/Sell")));
        // Given while the window is open, so both the list and the bar have to refresh by
        // themselves.
        Pantry.Give("flour 1");
        Assert.Equal(("bread 2, flour 1", "27/80"), (Goods, Capacity));

        Play.Tap("Room/Enlarge");
        Assert.Equal(["barn"], asked);
    }

    /// <summary>
    /// A longer hold sells more: 1, 4 and then 9, which is all the wheat there is. Sliding off, a
    /// change in the stock or closing the window each cancels the sale.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(0.1f, "release", 1)]
    [InlineData(0.95f, "release", 4)]
    [InlineData(4f, "release", 9)]
    [InlineData(0.95f, "slide off", 0)]
    [InlineData(0.95f, "harvest", 0)]
    [InlineData(0.95f, "close", 0)]
    public void Holding_a_price_tag_counts_up_and_only_a_release_on_it_sells(float seconds, string ending, int sold)
    {
        Farm.Open(level: 2);
        Farm.Give("wheat", 9);
        Play.Tap("actions/20-barn");
        var tag = Play.RestOf("Sale/Sell");

        Play.Press(tag);
        Play.Wait(seconds);
        Play.Look("barn-holding");
        if (ending == "slide off")
            Play.MoveTo(tag + new Vector2(0, -90));
        else if (ending == "harvest")
            Farm.Give("wheat", 2);
        else if (ending == "close")
            Play.Press(Key.Escape);
        // Closing gets a moment to take effect, so the button is released after the window has
        // gone; the other endings release at once.
        Play.Wait(ending == "close" ? 0.3f : 0);
        Play.Release();
        Play.Wait(0.5f);

        // Wheat brings one coin apiece, so the coins equal the number sold. A harvest makes the
        // stock 9 + 2 = 11, and nothing is sold from it.
        Assert.Equal((sold, (ending == "harvest" ? 11 : 9) - sold), (Farm.Owned("coin"), Farm.Owned("wheat")));
        Assert.Equal(sold == 9, Play.Shows("Shelves/Empty"));
    }

    /// <summary>
    /// For a destroyed building the event must not fire, so the text stays null and all 7 wheat
    /// remain.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData(false, "barn wheat 7")]
    [InlineData(true, null)]
    public void The_loader_hands_the_picked_goods_only_to_a_building_that_still_stands(bool isDestroyed, string expected)
    {
        Farm.Open();
        Farm.Give("wheat", 7);
        var loader = AddLoader();
        string loaded = null;
        UIComponentItemLoader.OnLoadItem += (entity, item) => loaded = $"{entity.EntityData.ObjectName} {item.Data.ObjectName} {item.Count}";
        Valley.Tap("barn");

        Play.Tap("storage-good/Icon");
        // Taking away from a count of one leaves it at one.
        loader.RemItemCount();
        Assert.Equal(1, loader.selectedItem.Count);
        loader.SetMaxCount();
        // One more than the maximum changes nothing: the expected text still says 7, the whole
        // stock.
        loader.AddItemCount();
        // Destroyed after the good was picked and before it is loaded, so the loader still holds a
        // building that no longer stands.
        if (isDestroyed)
            Valley.Find("barn").Destroy();
        loader.LoadItem();

        Assert.Equal((expected, isDestroyed ? 7 : 0), (loaded, Farm.Owned("wheat")));
    }

    [PlayTest(WithGameContent = true)]
    public void The_quest_book_shows_a_stamp_for_a_mended_landmark_and_none_for_a_ruin()
    {
        Farm.Open(level: 3);
        var school = Valley.Find("school");
        school.GetData<ComponentRepairableData>().IsRepaired = true;
        // The flag alone is only data; the state change passes it on to the building before the
        // book is opened.
        school.StateChange(EntityState.IDLE);

        WindowBase.Open<UIQuestListWindow>();
        Play.Wait(0.6f);
        Play.Look("stamps");

        Assert.Equal((true, false), (Play.Shows("Stamps/school/Stamp"), Play.Shows("Stamps/windmill/Stamp")));
    }

    /// <summary>The barn's window has no loader, so this adds one.</summary>
    static UIComponentItemLoader AddLoader()
    {
        var window = WindowBase.GetElement<UIStorageBase>();
        var panel = new SceneObject("Loader");
        // Switched off until every field is set, so that the components don't start up with empty
        // references.
        panel.SetActive(false);
        var selector = panel.Add<ItemPrefabSelector>();
        var loader = panel.Add<UIComponentItemLoader>();
        var (button, label) = (Widget("interface/button").Get<Button>(), Widget("interface/label").Get<Text>());
        Set(selector, "itemsPanel", window.SceneObject.GetBelow<PooledScrollPanel>(true));
        Set(loader, "uiOwner", window);
        Set(loader, "selector", selector);
        Set(loader, "modeSwitcher", Widget("interface/named-cell").Get<ModeSwitcher>());
        Set(loader, "icon", Widget("interface/paper").Get<Image>());
        // One label and one button serve several fields, because the test calls the loader's
        // methods directly and never taps these.
        Array.ForEach(["itemName", "sellPrice", "count"], name => Set(loader, name, label));
        Set(loader, "owners", new EntityData.Reference[] { Valley.Type("barn") });
        Array.ForEach(["addBtn", "remBtn", "loadBtn", "minBtn", "maxBtn"], name => Set(loader, name, button));
        panel.SetActive(true);
        return loader;

        static SceneObject Widget(string template) => AssetStore.Load<SceneObject>(template).Clone(null);

        // The names must match private fields declared in the owner's own class. GetField returns
        // null for a renamed or inherited private field, and SetValue then throws.
        static void Set(object owner, string field, object value) =>
            owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic).SetValue(owner, value);
    }
}
