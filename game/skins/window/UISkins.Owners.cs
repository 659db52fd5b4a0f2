namespace Vantor.Game;

// Which owners the window lists under which tab, and which of them is selected when it opens.
public partial class UISkins
{
    public enum SortType : byte
    {
        NameAscending = 0,
        NameDescending = 1,
        SkinCountAscending = 2,
        SkinCountDescending = 3,
    }

    [Stored, Description("owners with only one skin are not listed")]
    bool hideSingleSkin = true;

    [Stored] SortType ownersSortType = SortType.NameAscending;

    [Stored, Description("the tabs")]
    SkinOwnerCategory[] categories = [];

    // The sorted owners for each index of categories.
    List<EntityData>[] ownersInCategories;

    // The owners of which the player has an entity, and the indexes of their categories.
    readonly HashSet<int> activeOwners = [];
    readonly List<int> activeCategories = [];

    /// <summary>An entity category that several tabs name belongs to the last of them. Returns -1 if none names it.</summary>
    int CategoryOf(EntityData owner) => Array.FindLastIndex(categories, tab => Array.IndexOf(tab.Categories, owner.Category) >= 0);

    List<EntityData> ActiveOwners(int category) => ownersInCategories[category].FindAll(owner => activeOwners.Contains(owner.ID));

    static int SkinCount(EntityData owner) => Manager.GetByOwner(owner.ID)?.Count ?? 0;

    void PrepareData()
    {
        if (ownersInCategories != null)
            return;
        ownersInCategories = Array.ConvertAll(categories, static _ => new List<EntityData>());
        foreach (var id in SkinDatabase.Instance.GetOwners())
            if (EntityDatabase.Get(id) is var owner && owner != null && SkinCount(owner) >= (hideSingleSkin ? 2 : 1) && CategoryOf(owner) is >= 0 and var tab)
                ownersInCategories[tab].Add(owner);
        foreach (var owners in ownersInCategories)
            owners.Sort(SortOwners);
    }

    int SortOwners(EntityData x, EntityData y) => ownersSortType switch
    {
        SortType.NameDescending => string.CompareOrdinal(y.Label, x.Label),
        SortType.SkinCountAscending => SkinCount(x).CompareTo(SkinCount(y)),
        SortType.SkinCountDescending => SkinCount(y).CompareTo(SkinCount(x)),
        _ => string.CompareOrdinal(x.Label, y.Label),
    };

    void SyncActivity()
    {
        activeOwners.Clear();
        activeCategories.Clear();
        for (var i = 0; i < categories.Length; i++)
        {
            var owned = ownersInCategories[i].FindAll(static owner => PlayerEntities.Current.GetEntity(owner) != null);
            owned.ForEach(owner => activeOwners.Add(owner.ID));
            if (owned.Count > 0)
                activeCategories.Add(i);
        }
    }

    void SyncCurrent()
    {
        if (!activeCategories.Contains(currentCategory))
            currentCategory = activeCategories[0];
        var owners = ActiveOwners(currentCategory);
        if (!owners.Exists(owner => owner.ID == currentOwner))
            currentOwner = owners[0].ID;
        var skins = Manager.GetByOwner(currentOwner);
        if (!skins.Exists(skin => skin.ID == currentSkin))
            currentSkin = skins[0].ID;
    }
}
