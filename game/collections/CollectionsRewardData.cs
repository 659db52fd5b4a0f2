namespace Vantor.Game;

/// <summary>A bonus that falls due after a number of completed sets. The bonuses start again after the highest one.</summary>
public class CollectionsRewardData : ISerializable<JsonObject>
{
    /// <summary>The category hash that stands for every category.</summary>
    public const int AllCategories = 0;

    [Stored, Description("the number of completed sets at which it falls due")]
    int completedCount;

    [Stored, Description("the categories of sets to which it belongs; All means every one")]
    string[] forCategories = ["All"];

    [Stored] List<Item> rewards = [];

    public static event Action<List<Item>> OnRewardTaken;

    public int RequireCompleted => completedCount;
    public List<Item> Rewards => rewards;

    /// <summary>Whether it was collected in the current cycle.</summary>
    public bool IsTaken { get; private set; }

    public List<string> Categories => [.. forCategories];

    public List<int> CategoriesHashed => Categories.ConvertAll(static name =>
        name.Equals("all", StringComparison.OrdinalIgnoreCase) ? AllCategories : Database.GetCategoryHash(name));

    public void Collect()
    {
        // The flag comes first, so that a save caused by the gain cannot hold the items without it.
        IsTaken = true;
        PlayerItems.Current.AddItems(rewards, null, ProcessMethod.NoCheck);
        OnRewardTaken?.Invoke(rewards);
    }

    public void Flush() => IsTaken = false;

    public void Update(CollectionsRewardData other) => IsTaken = other.IsTaken;

    public JsonObject Serialize() => new() { ["comp"] = IsTaken };

    public void Deserialize(JsonObject _data) => IsTaken = _data.Get("comp", false);

    /// <summary>Rows are equal when they share their containers. Equal contents are not enough.</summary>
    public override bool Equals(object obj) => obj is CollectionsRewardData other
        && completedCount == other.completedCount && forCategories == other.forCategories && rewards == other.rewards;

    public override int GetHashCode() => HashCode.Combine(completedCount, forCategories, rewards);
}
