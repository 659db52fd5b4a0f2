namespace Vantor.SDK;

/// <summary>Finds the player's entities of some types or categories. It fails when there are none.</summary>
public class EntityGet : GraphAction
{
    [Description("true matches by DataID, false by Category")]
    public bool GetByID = true;

    [Id(typeof(EntityDatabase))]
    public GraphValue<int[]> DataID = new([]);

    [Category]
    public GraphValue<int[]> Category = new([]);

    [Description("a variable that receives the first entity found")] public GraphValue<EntityBase> GetFirst = new();
    [Description("a variable that receives a random one of the entities found")] public GraphValue<EntityBase> GetRandom = new();
    [Description("a variable that receives all entities found")] public GraphValue<List<EntityBase>> GetAll = new();

    public override string info
    {
        get
        {
            var names = GetByID ? Array.ConvertAll(DataID.Value ?? [], TypeName) : Array.ConvertAll(Category.Value ?? [], EntityDatabase.Instance.GetCategoryName);
            return "Get " + (names.Length > 0 ? string.Join(", ", names) : "[EMPTY]");
        }
    }

    internal static string TypeName(int id) => EntityDatabase.Get(id) is var type && type != null ? type.ObjectName : "null";

    protected override void OnExecute()
    {
        var wanted = (GetByID ? DataID.Value : Category.Value) ?? [];
        var found = PlayerEntities.Current.GetEntities(entity => Array.IndexOf(wanted, GetByID ? entity.EntityData.ID : entity.EntityData.Category) >= 0);
        if (GetFirst.IsBound)
            GetFirst.Value = found.Get(0);
        if (GetRandom.IsBound)
            GetRandom.Value = found.Count > 0 ? found[Dice.Range(0, found.Count)] : null;
        if (GetAll.IsBound)
            GetAll.Value = found;
        End(found.Count > 0);
    }
}
