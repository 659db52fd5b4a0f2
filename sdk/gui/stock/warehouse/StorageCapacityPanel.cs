namespace Vantor.SDK;

/// <summary>Offers the used and the total capacity of the shown storage as text, and the action that asks for a larger storage.</summary>
public class StorageCapacityPanel : SceneComponent, IViewModel
{
    [Stored] UIStorageBase uiStorageBase;

    public BDString Capacity { get; } = new();
    public BDAction ShowUpgradeOption { get; } = new();

    public PlayerItems.Storage Storage => UIStorageBase.TargetStorage;

    protected override void WhenCreated()
    {
        uiStorageBase.OnThisOpened += OnOpened;
        uiStorageBase.OnThisClosed += OnClosed;
        uiStorageBase.OnStorageSelect += ShowCapacity;
    }

    protected override void WhenDestroyed()
    {
        uiStorageBase.OnThisOpened -= OnOpened;
        uiStorageBase.OnThisClosed -= OnClosed;
        uiStorageBase.OnStorageSelect -= ShowCapacity;
        OnClosed();
    }

    void OnOpened()
    {
        ShowCapacity(Storage);
        ShowUpgradeOption.Value = () =>
        {
            Storage.RequestUpgrade();
            // Whoever asks for more shelves here has seen how little room is left. After a refusal this window is still open.
            if (!uiStorageBase.IsOpened)
                SoaringText.Hide();
        };
        PlayerItems.OnGlobalItemsUpdate += OnItemsChanged;
        PlayerItems.Storage.OnCapacityChanged += OnCapacityChanged;
    }

    void OnClosed()
    {
        PlayerItems.OnGlobalItemsUpdate -= OnItemsChanged;
        PlayerItems.Storage.OnCapacityChanged -= OnCapacityChanged;
    }

    void OnItemsChanged(int id, double count, SceneObject source) => ShowCapacity(Storage);

    void OnCapacityChanged(PlayerItems.Storage storage, double previous, double current) => ShowCapacity(Storage);

    void ShowCapacity(PlayerItems.Storage storage) => Capacity.Value = $"{storage.CurrentWeight}/{storage.Capacity}";
}
