using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>Shows an entity's upgrade level inside another window, and leads to the upgrade window. A layout may leave out any of its parts.</summary>
public class UpgradeInfoPanel : EntityInfoPanel
{
    public enum Modes
    {
        off = 0,
        hasUpgrade = 1,
        maxUpgrade = 2,
    }

    [Stored] TypeSerialized upgradeWindow = new(typeof(UIUpgradeInterface));

    [Stored, Description("until this unlocks, the panel is in the mode off")]
    UnlockConditionQuests conditions = new();

    [Stored, SDK.Category, Description("it is shown only for these categories; left out, for all")]
    int[] categories = [];

    [Stored, MayBeLeftOut] Text titleText, levelText;
    [Stored, MayBeLeftOut, Description("shows the current level")] Text LevelUpgrade;
    [Stored, MayBeLeftOut, Description("shows the next level")] Text NextLevelUpgrade;
    [Stored, MayBeLeftOut] Text upgradeDescription;
    [Stored, MayBeLeftOut] Image icon;
    [Stored, MayBeLeftOut, Description("says that there is a next upgrade; grey while the player cannot have it")] Image upgradeSign;
    [Stored] GUIList priceList, starList;
    [Stored, MayBeLeftOut] Button helpButton;

    [Stored, MayBeLeftOut, Description("1 while there is a next upgrade, else 0")]
    ModeSwitcher helpButtonModes;

    [Stored, MayBeLeftOut, Description("its modes are off, hasUpgrade and maxUpgrade, in this order")] ModeSwitcher modeSwitcher;

    EntityBase entity;
    EntityWindowBase owner;

    public Modes Mode
    {
        get;
        set
        {
            field = value;
            modeSwitcher.Mode = (int)value;
        }
    }

    /// <summary>Some descriptions have a key as their help, and some a finished text.</summary>
    public static string HelpText(Description description) => Language.Has(description?.Help) ? description.Help.Localize() : description?.Help ?? "";

    public override void Init(EntityBase entity, WindowBase window, bool reopenWindow)
    {
        (this.entity, owner) = (entity, window as EntityWindowBase);
        var data = entity == null ? null : entity.GetData<ComponentUpgradesData>();
        var isShown = data is { UpgradeCount: > 0 } && (categories.Length == 0 || Array.IndexOf(categories, entity.EntityData.Category) >= 0);
        SceneObject.SetActive(isShown);
        if (!isShown)
            return;
        if (conditions.Owner == null)
            conditions.Init(Player.Current);
        if (conditions.IsUnlocked(false))
            Show(data);
        else
        {
            Mode = Modes.off;
            levelText.text = Language.Get("level_num", "1");
        }
    }

    protected override void WhenCreated()
    {
        helpButton.Clicks.Add(OpenUpgradeWindow);
        Player.OnUnload += OnUnload;
        if (entity == null)
            SceneObject.SetActive(false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnUnload -= OnUnload;
        conditions.Unsubscribe();
    }

    void Show(ComponentUpgradesData data)
    {
        var next = data.NextUpgrade;
        var taken = next == null ? data.UpgradeCount : data.NextUpgradeIndex;
        Mode = next == null ? Modes.maxUpgrade : Modes.hasUpgrade;
        titleText.text = entity.EntityData.ObjectName.Localize();
        levelText.text = Language.Get("level_num", (taken + 1).ToString());
        LevelUpgrade.text = (taken + 1).ToString();
        NextLevelUpgrade.text = (taken + 2).ToString();
        upgradeDescription.text = HelpText(next?.Upgrade.GetDescription());
        icon.Sprite = entity.EntityData.Icon;
        helpButtonModes.Mode = next == null ? 0 : 1;
        GUIManager.ToggleSpriteMode([upgradeSign],
            data.CanTakeUpgrade(next) == ComponentUpgradesData.CanTakeUpgradeResult.Success ? SpriteMode.Normal : SpriteMode.Grayscale);
        if (priceList != null)
            ShowPrice(next == null ? [] : data.GetRequiredItems(next));
        if (starList == null)
            return;
        starList.Clear(data.UpgradeCount, true);
        for (var i = 0; i < data.UpgradeCount; i++)
            starList.GetItem<UpgradeInfoPanelItem>(i).Init(i <= taken ? 1 : 0, i < taken);
    }

    void ShowPrice(Item[] price)
    {
        priceList.Clear(price.Length, true);
        for (var i = 0; i < price.Length; i++)
            priceList.GetItem<ItemPrefab>(i).Init(price[i].Data, $"{price[i].Label}/{PlayerItems.Current.ItemCount(price[i].id).ToStringShortened()}");
    }

    void OpenUpgradeWindow()
    {
        var (shown, former) = (entity, owner);
        if (GUIManager.Instance.GetWindow(upgradeWindow) is not EntityWindowBase window || !window.Open(shown) || former == null)
            return;
        Delay.CallInQueueLate(() =>
        {
            if (former != null && !shown.IsDestroyed)
                former.Open(shown);
        }, UIUpgradeInterface.OwnerReopening, 0, null, Delay.Priority.High);
    }

    void OnUnload(Player player) => conditions.Unsubscribe();
}
