namespace Cloverfold.Tests;

/// <summary>A small database of the tests.</summary>
public sealed class PlantDatabase : Database<PlantDatabase, Plant, PlantDatabase.CategorySettings>
{
    public sealed class CategorySettings : Settings
    {
        public string Store = "barn";
    }
}
