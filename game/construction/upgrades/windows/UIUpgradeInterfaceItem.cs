using Vantor.Game.Descriptions;

namespace Vantor.Game;

/// <summary>One pack in the upgrade window.</summary>
public class UIUpgradeInterfaceItem : GUIItem
{
    const int LaterMode = 0, NextMode = 1, TakenMode = 2;

    [Stored, MayBeLeftOut] Text levelStar;
    [Stored] IconPrefab entityIcon;
    [Stored] GUIList subicons;

    [Stored, Description("shows the main icon when the only sub-icon has taken its place; may be left out")]
    IconPrefab SingleItem;

    [Stored, MayBeLeftOut, Description("catches the pointer while there are several sub-icons to scroll")]
    Image scrollNonDrawing;

    [Stored, Description("0 for a later pack, 1 for the next, 2 for a taken one")]
    ModeSwitcher mode;

    [Stored] Button helpButton;
    [Stored] GUIList stars;

    Description description;

    /// <param name="thisUpgradeLevel">The index of the pack.</param>
    /// <param name="entityUpgradeLevel">The index of the last pack that was taken.</param>
    public void Init(ComponentUpgradesData data, ComponentUpgradesData.UpgradePack pack, int thisUpgradeLevel, int entityUpgradeLevel)
    {
        Init();
        levelStar.text = (thisUpgradeLevel + 1).ToString();
        stars.Clear(data.UpgradeCount, true);
        for (var i = 0; i < data.UpgradeCount; i++)
            stars.GetItem<UpgradeInfoPanelItem>(i).Init(0, i <= thisUpgradeLevel);
        description = pack.Upgrade?.GetDescription();
        ShowIcons(description?.Subicons ?? []);
        mode.Mode = thisUpgradeLevel <= entityUpgradeLevel ? TakenMode : thisUpgradeLevel == entityUpgradeLevel + 1 ? NextMode : LaterMode;
    }

    protected override void WhenCreated() => helpButton.Clicks.Add(ShowHelp);

    void ShowIcons(IconWithText[] icons)
    {
        var isSingle = icons.Length == 1 && SingleItem != null;
        var main = isSingle ? icons[0] : description;
        entityIcon.Init(main?.Icon, main?.Text);
        entityIcon.Image.Enabled = main?.Icon != null;
        if (SingleItem != null)
            SingleItem.SceneObject.SetActive(isSingle);
        if (isSingle)
            SingleItem.Init(description);
        subicons.SceneObject.SetActive(!isSingle);
        subicons.Clear();
        for (var i = 0; !isSingle && i < icons.Length; i++)
            subicons.GetItem<IconPrefab>(i).Init(icons[i]);
        scrollNonDrawing.CatchesPointer = icons.Length > 1;
    }

    void ShowHelp()
    {
        if (description != null)
            GUIController.ShowHint(Transform, new HintData { description = UpgradeInfoPanel.HelpText(description), flags = [HintFlags.CleanDescription] });
    }
}
