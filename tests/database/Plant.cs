namespace Cloverfold.Tests;

public class Plant : DatabaseEntry<PlantDatabase, Plant, PlantDatabase.CategorySettings>
{
    public int price;
    public Plant next;
    public Reference feeds;
    [Id(typeof(PlantDatabase))] public List<int> neighbours;
    [Category] public int shunned;

    public override void Init()
    {
        if (price < 0)
            throw new InvalidOperationException("a plant is never free");
    }
}
