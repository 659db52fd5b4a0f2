namespace Vantor.SDK;

/// <summary>The names of a pile's categories.</summary>
public class PileCategorySettings : PileSettings
{
    [Stored] string[] categories = [];

    public string[] Categories => categories;
    public int[] CategoryHashes => Array.ConvertAll(categories, Database.GetCategoryHash);

    /// <summary>Null when the pile has no such category.</summary>
    public string GetCategoryName(int categoryHash) => Array.FindLast(categories, name => Database.GetCategoryHash(name) == categoryHash);
}
