namespace Vantor.SDK;

public abstract partial class Database
{
    int[] categoriesHash;

    /// <summary>The names of the categories.</summary>
    public string[] Categories { get; private set; } = [];

    public int[] CategoriesHash => categoriesHash ??= Array.ConvertAll(Categories, GetCategoryHash);

    /// <summary>"Unknown" when the database has no such category.</summary>
    public string GetCategoryName(int categoryHash) => Categories.Get(Array.LastIndexOf(CategoriesHash, categoryHash), "Unknown");

    public static int GetCategoryHash(string categoryName) => Maths.Hash(categoryName);
}
