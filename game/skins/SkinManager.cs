namespace Vantor.Game;

/// <summary>Knows which skins the player has, and which one each entity type wears.</summary>
public partial class SkinManager : PlayerStored<SkinManager>
{
    public delegate void SkinEventHandler(Skin skin);

    public new const string NameShort = "skn", NameFull = "Skins";

    readonly Dictionary<int, Skin> skinById = [];
    readonly Dictionary<int, List<Skin>> skinsByCategory = [];
    readonly Dictionary<int, SkinOwner> ownerById = [];

    // The skins that the next gain of an item unlocks, by the item's id.
    readonly Dictionary<int, List<Skin>> connectedItems = [];

    /// <summary>An owner wears another skin. The argument is null when it has taken one off and has no default.</summary>
    public static event SkinEventHandler OnSkinActivated;

    public static event SkinEventHandler OnSkinUnlocked, OnSkinLocked;

    public bool AutoActivateUnlockedSkin => SkinDatabase.Instance.AutoActivateUnlockedSkin;
    public bool AutoRemoveConnectedItems => SkinDatabase.Instance.AutoRemoveConnectedItems;

    public Skin GetById(int id) => skinById.GetValueOrDefault(id);
    public SkinOwner GetOwnerById(int ownerId) => ownerById.GetValueOrDefault(ownerId);
    public Skin GetCurrentSkin(int ownerId) => GetOwnerById(ownerId)?.CurrentSkin;
    public List<Skin> GetByOwner(int ownerId) => GetOwnerById(ownerId)?.Skins;
    public List<Skin> GetByCategory(int categoryId) => skinsByCategory.GetValueOrDefault(categoryId);

    /// <summary>Gives the skin. A lent skin can be given again, which replaces its end.</summary>
    /// <param name="endTime">The time of the clock at which it is locked again; 0 or less for never.</param>
    public bool TryUnlock(Skin skin, long endTime)
    {
        if (skin == null || (endTime > 0 && endTime < Clocks.time) || (skin.IsUnlocked && !skin.IsTemporary))
            return false;
        skin.IsUnlocked = true;
        skin.EndTime = endTime > 0 ? endTime : Skin.Permanent;
        Delay.RemoveQueue(skin);
        OnSkinUnlocked?.Invoke(skin);
        if (AutoActivateUnlockedSkin)
            ActivateSkin(skin);
        QueueLock(skin);
        return true;
    }

    public bool TryLock(Skin skin)
    {
        if (skin is not { IsUnlocked: true })
            return false;
        skin.IsUnlocked = false;
        skin.EndTime = Skin.Permanent;
        DeactivateSkin(skin);
        OnSkinLocked?.Invoke(skin);
        return true;
    }

    public bool TryActivate(Skin skin)
    {
        if (skin is not { IsUnlocked: true })
            return false;
        ActivateSkin(skin);
        return true;
    }

    public bool TryDeactivate(Skin skin)
    {
        if (skin == null || GetCurrentSkin(skin.OwnerID) != skin)
            return false;
        DeactivateSkin(skin);
        return true;
    }

    /// <summary>Puts the skin on, even if it is locked.</summary>
    public void ActivateSkin(Skin skin)
    {
        var owner = ownerById[skin.OwnerID];
        if (owner.CurrentSkin == skin)
            return;
        owner.CurrentSkin = skin;
        OnSkinActivated?.Invoke(skin);
    }

    /// <summary>The owner goes back to its last skin if that is still unlocked, or else to its default.</summary>
    public void DeactivateSkin(Skin skin)
    {
        var owner = ownerById[skin.OwnerID];
        if (owner.CurrentSkin != skin)
            return;
        owner.CurrentSkin = owner.LastSkin is { IsUnlocked: true } ? owner.LastSkin : owner.DefaultSkin;
        OnSkinActivated?.Invoke(owner.CurrentSkin);
    }

    public bool TryUnlockByID(int id, long endTime) => TryUnlock(GetById(id), endTime);
    public bool TryLockByID(int id) => TryLock(GetById(id));
    public bool TryActivateByID(int id) => TryActivate(GetById(id));
    public bool TryDeactivateByID(int id) => TryDeactivate(GetById(id));

    public bool TryUnlockByCategory(int categoryId, long endTime) => TryAll(categoryId, skin => TryUnlock(skin, endTime));
    public bool TryLockByCategory(int categoryId) => TryAll(categoryId, TryLock);
    public bool TryActivateByCategory(int categoryId) => TryAll(categoryId, TryActivate);
    public bool TryDeactivateByCategory(int categoryId) => TryAll(categoryId, TryDeactivate);

    /// <summary>Tries every skin of the category, from the last to the first. Returns false if one fails or there is none.</summary>
    bool TryAll(int categoryId, Predicate<Skin> attempt)
    {
        if (GetByCategory(categoryId) is not { } skins)
            return false;
        var allSucceeded = true;
        for (var i = skins.Count - 1; i >= 0; i--)
            allSucceeded &= attempt(skins[i]);
        return allSucceeded;
    }

    // The empty list of conditions lets the skin end on time even while a window is open.
    void QueueLock(Skin skin)
    {
        if (skin.IsTemporary)
            Delay.CallInQueueLate(() => TryLock(skin), skin, skin.EndTime, []);
    }

    void OnItemsUpdated(int itemId, double count, SceneObject source)
    {
        if (count <= 0 || !Player.Active.IsCurrent || !connectedItems.Remove(itemId, out var skins))
            return;
        foreach (var skin in skins)
            TryUnlock(skin, Skin.Permanent);
        if (AutoRemoveConnectedItems)
            PlayerItems.Current.RemoveItem(itemId, count, SceneObject, DisplayType.Hidden);
    }
}
