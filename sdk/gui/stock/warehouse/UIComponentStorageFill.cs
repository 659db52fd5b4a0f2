/*
 * Shows how full the selected storage is and which state its capacity bonus is in. Opening the
 * window, choosing a storage and upgrading one all lead to OnStorageSelect, which stores the
 * target and redraws everything; item changes redraw the bars, and effects the bars and the mode.
 * The target is static and thus shared by all instances. The handlers stay attached while the
 * window is closed; once HidePanel has set the target to null, ShowFill and ShowMode return at
 * once.
 */
namespace Vantor.SDK;

/// <summary>Runs the fill bars of a warehouse window, and switches their look when a bonus raises or lifts the limit.</summary>
public class UIComponentStorageFill : SceneComponent, IUIComponentPanel
{
    public enum StorageLimitMode { Normal = 0, Extended = 1, Unlimited = 2, NoExtensions = 3 }

    // Null while the bars are hidden.
    static PlayerItems.Storage targetStorage;

    [Stored] UIStorageBase owner;
    [Stored, Description("its modes are Normal, Extended, Unlimited and NoExtensions")] ModeSwitcher modeSwitcher;
    [Stored] UIValueSlider[] progressBars = [];
    [Stored, MayBeLeftOut, Description("shows how much room the bonus would add")] Text bonusSize;
    [Stored] string pattern = "+{0}";

    /// <summary>This panel never raises the two events.</summary>
    public event Action OnShow { add { } remove { } }

    public event Action OnHide { add { } remove { } }

    public StorageLimitMode Mode
    {
        get => (StorageLimitMode)modeSwitcher.Mode;
        set => modeSwitcher.Mode = (int)value;
    }

    public void ShowPanel() => OnStorageSelect(UIStorageBase.TargetStorage);

    public void HidePanel()
    {
        targetStorage = null;
        Mode = StorageLimitMode.Normal;
    }

    public void OnChange()
    {
        // An effect can change the capacity as well as the bonus state, so both are redrawn.
        ShowFill(false);
        ShowMode();
    }

    public void OnStorageSelect(PlayerItems.Storage storage)
    {
        targetStorage = storage;
        ShowMode();
        // Passes true because the bars now stand for another storage; updates of the same one pass
        // false.
        ShowFill(true);
        // GetBonusCapacity is a total, not an addition: 150 against a capacity of 100 gives +50,
        // and no bonus gives +0. The pattern also leaves out null; for null and unlimited storages
        // the text stays as it was.
        if (storage is { Unlimited: false })
            bonusSize.text = string.Format(pattern, storage.GetBonusCapacity > 0 ? storage.GetBonusCapacity - storage.Capacity : 0);
    }

    protected override void WhenCreated()
    {
        owner.OnStorageSelect += OnStorageSelect;
        owner.OnThisOpened += ShowPanel;
        owner.OnThisClosed += HidePanel;
        PlayerItems.Storage.OnStorageUpdate += OnStorageUpgraded;
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        PlayerEffects.OnEffectStart += OnEffectChanged;
        PlayerEffects.OnEffectFinish += OnEffectChanged;
    }

    protected override void WhenDestroyed()
    {
        owner.OnStorageSelect -= OnStorageSelect;
        owner.OnThisOpened -= ShowPanel;
        owner.OnThisClosed -= HidePanel;
        // These four events are static and outlive the component, so a handler left on them would
        // still be called after its destruction.
        PlayerItems.Storage.OnStorageUpdate -= OnStorageUpgraded;
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        PlayerEffects.OnEffectStart -= OnEffectChanged;
        PlayerEffects.OnEffectFinish -= OnEffectChanged;
    }

    void OnStorageUpgraded(PlayerItems.Storage storage, SceneObject caller) => OnStorageSelect(storage);

    void OnItemsChanged(int id, double count, SceneObject source) => ShowFill(false);

    void OnEffectChanged(EffectData effect) => OnChange();

    void ShowMode()
    {
        if (targetStorage == null)
            return;
        // The order matters: an unlimited storage ignores its bonus, and one without a bonus is
        // NoExtensions whatever BonusIsActive says. A bonus capacity of 150 gives Extended while
        // it is active and Normal otherwise.
        Mode = targetStorage.Unlimited ? StorageLimitMode.Unlimited
            : targetStorage.GetBonusCapacity <= 0 ? StorageLimitMode.NoExtensions
            : targetStorage.BonusIsActive ? StorageLimitMode.Extended
            : StorageLimitMode.Normal;
    }

    void ShowFill(bool instant)
    {
        if (targetStorage == null)
            return;
        // An unlimited storage is always half full.
        var (value, max) = targetStorage.Unlimited ? (5, 10) : (targetStorage.CurrentWeight, targetStorage.Capacity);
        foreach (var bar in progressBars)
            bar.Set(value, max, instant);
    }
}
