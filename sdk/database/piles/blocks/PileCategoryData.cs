namespace Vantor.SDK;

public class PileCategoryData : PileData<PileCategorySettings>
{
    [Stored, Category] int category;

    /// <summary>The hash of the category's name.</summary>
    public int Category
    {
        get => category;
        set => category = value;
    }

    public bool IsCategory(int hash) => category == hash;
    public bool IsCategory(string name) => IsCategory(Database.GetCategoryHash(name));
}
