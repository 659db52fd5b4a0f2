namespace Vantor.Game;

/// <summary>All looks that entity types can wear.</summary>
public class SkinDatabase : Database<SkinDatabase, SkinData, SkinDatabase.CategorySettings>
{
    [Stored, Description("an item that unlocks skins is taken away again")]
    bool autoRemoveConnectedItems;

    [Stored, Description("a skin is put on as soon as it is unlocked")]
    bool autoActivateUnlockedSkin;

    Dictionary<int, List<SkinData>> entriesByOwner;

    public bool AutoRemoveConnectedItems => autoRemoveConnectedItems;
    public bool AutoActivateUnlockedSkin => autoActivateUnlockedSkin;

    /// <summary>The skins by the id of the entity type that wears them.</summary>
    public Dictionary<int, List<SkinData>> EntriesByOwner
    {
        get
        {
            if (entriesByOwner != null)
                return entriesByOwner;
            entriesByOwner = [];
            foreach (var skin in this)
                GetByOwner(skin.ownerId).Add(skin);
            return entriesByOwner;
        }
    }

    /// <summary>An owner without skins gets an empty list, and is listed among the owners from then on.</summary>
    public List<SkinData> GetByOwner(int ownerId)
    {
        if (!EntriesByOwner.TryGetValue(ownerId, out var skins))
            entriesByOwner[ownerId] = skins = [];
        return skins;
    }

    public ICollection<int> GetOwners() => EntriesByOwner.Keys;

    public class CategorySettings : Settings;
}
