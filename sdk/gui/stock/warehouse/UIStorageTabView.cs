/*
 * Shows the name and icon of one storage, switches the window to it when selected, and follows the
 * window's selection event to keep IsSelected up to date.
 */
namespace Vantor.SDK;

/// <summary>The tab of one storage in a warehouse window.</summary>
public class UIStorageTabView : BindableGUIItem<PlayerItems.Storage>
{
    UIStorageBase storageWindow;

    /// <summary>The storage's name key, not localised.</summary>
    public BDString StorageTag { get; } = new();

    public BDSprite StoreIcon { get; } = new();
    public BDAction StorageSelectAction { get; } = new();
    public BDBool IsSelected { get; } = new();

    public void Select() => storageWindow.SwitchStorage(Array.IndexOf(PlayerItems.Current.Storages, DataContext));

    public void OnStorageChanged(PlayerItems.Storage storage) => IsSelected.Value = storage == DataContext;

    protected override void ApplyData(PlayerItems.Storage storage)
    {
        StorageTag.Value = storage.StorageName;
        StoreIcon.Value = storage.StorageIcon;
        StorageSelectAction.Value = Select;
        // The event only reports later switches, so the state at binding time is taken from the
        // current target storage.
        OnStorageChanged(UIStorageBase.TargetStorage);
    }

    protected override void WhenEnabled()
    {
        // The window is looked up once and kept, as WhenDisabled needs the same one to
        // unsubscribe.
        if (storageWindow == null)
            storageWindow = SceneObject.GetAbove<UIStorageBase>(true);
        storageWindow.OnStorageSelect += OnStorageChanged;
    }

    protected override void WhenDisabled() => storageWindow.OnStorageSelect -= OnStorageChanged;
}
