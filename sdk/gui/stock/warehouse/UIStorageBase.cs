namespace Vantor.SDK;

/// <summary>The warehouse window. It shows one storage at a time, and its panels follow <see cref="OnStorageSelect"/>.</summary>
public class UIStorageBase : EntityWindowBase, IViewModel, ITargetedWindow
{
    static PlayerItems.Storage targetStorage;

    [Stored, Description("the storage of each entity type that is not named like its storage")]
    Dictionary<string, string> storageOfType = [];

    EntityBase targetEntity;
    PlayerItems.Storage[] index = [];

    /// <summary>Raised after a switch by position, also when the storage stays the same.</summary>
    public event Action<PlayerItems.Storage> OnStorageSelect;

    /// <summary>The storage that all warehouse windows show or showed last. At first it is the player's first storage.</summary>
    public static PlayerItems.Storage TargetStorage
    {
        get
        {
            if (PlayerItems.Current != null && Array.IndexOf(PlayerItems.Current.Storages, targetStorage) < 0)
                targetStorage = PlayerItems.Current.GetStorage();
            return targetStorage;
        }
        set => targetStorage = value;
    }

    public BDString StoreName { get; } = new();
    public BDSprite StoreIcon { get; } = new();
    public BDAction SwitchLeft { get; } = new();
    public BDAction SwitchRight { get; } = new();
    public BDList<PlayerItems.Storage> Storages { get; } = new(static () => PlayerItems.Current == null ? null : PlayerItems.Current.Storages);

    int Position => Array.IndexOf(index, TargetStorage);

    public override bool Open(EntityBase entity)
    {
        targetEntity = entity;
        var type = entity.EntityData.ObjectName;
        TargetStorage = PlayerItems.Current.GetStorage(storageOfType.GetValueOrDefault(type, type));
        return base.Open(entity);
    }

    public override void OnOpen()
    {
        index = PlayerItems.Current.Storages;
        SwitchStorage(Math.Max(Position, 0));
    }

    /// <summary>Does nothing for a position without a storage.</summary>
    public void SwitchStorage(int position)
    {
        if (position < 0 || position >= index.Length)
            return;
        SwitchStorage(index[position]);
        OnStorageSelect?.Invoke(TargetStorage);
    }

    /// <summary>Changes the name and the icon, and raises no event.</summary>
    public void SwitchStorage(PlayerItems.Storage storage)
    {
        if (storage == null)
            return;
        TargetStorage = storage;
        StoreName.Value = storage.StorageName.CapitalLocalize();
        StoreIcon.Value = storage.StorageIcon;
    }

    public List<EntityBase> GetTargets() => [targetEntity];

    protected override void WhenCreated()
    {
        SwitchLeft.Value = () => SwitchStorage(Position == 0 ? index.Length - 1 : Position - 1);
        SwitchRight.Value = () => SwitchStorage(Position + 1 == index.Length ? 0 : Position + 1);
        Player.OnUnload += OnPlayerUnloaded;
    }

    protected override void WhenDestroyed()
    {
        SwitchLeft.Value = SwitchRight.Value = null;
        Player.OnUnload -= OnPlayerUnloaded;
        base.WhenDestroyed();
    }

    // The cells hold the item values of the profile that is being unloaded.
    void OnPlayerUnloaded(Player player)
    {
        if (player.IsCurrent && IsOpened)
            CloseNow();
    }
}
