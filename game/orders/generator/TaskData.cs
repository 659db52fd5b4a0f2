namespace Vantor.Game;

/// <summary>
/// A generator of orders and prizes: a row of `databases/tasks.yaml`. It draws goods and rewards from two weighted lists, and its category's
/// formulas say how many. A prize is an order that asks for nothing.
/// </summary>
[AssetHome("databases/tasks")]
public partial class TaskData : DatabaseEntry<TaskDatabase, TaskData, TaskDatabase.CategorySettings>
{
    [Description("what its orders ask for")] public WeightedList RequestList = new();
    [Description("what its orders may pay besides currencies")] public WeightedList RewardList = new() { CheckItemLevels = false };
    [Description("values that all its formulas see, such as `Most 2`")] public List<Expression.Arg> Arguments = [];
    [Description("orders that are offered before generated ones")] public List<PremadeQuest> PremadeQuests = [];

    /// <summary>Its text has the key `task_NAME`, because many generators are named like their buildings.</summary>
    public override string Label => ("task_" + ObjectName).Localize();

    public override void Init()
    {
        foreach (var premade in PremadeQuests)
            premade.OwnerID = ID;
    }

    /// <summary>Returns the designer's own record, which must not be changed, or null.</summary>
    public PremadeQuest FindPremade(int number) => PremadeQuests.Find(premade => premade.ID == number);

    public QuestInfo Generate(params Expression.Arg[] _customArguments) => Generate(null, false, _customArguments);

    public QuestInfo Generate(ItemData _targetItem, params Expression.Arg[] _customArguments) => Generate(_targetItem, false, _customArguments);

    /// <summary>Returns a new active order that is not registered anywhere.</summary>
    /// <param name="_targetItem">The order asks for this item alone. The result is null if the generator cannot ask for it.</param>
    /// <param name="_separateTasks">Each task earns its own rewards; a null entry in the rewards stands between those of two tasks.</param>
    public QuestInfo Generate(ItemData _targetItem, bool _separateTasks, params Expression.Arg[] _customArguments) =>
        new Generation(this, _customArguments).Run(_targetItem, _separateTasks);

    /// <summary>Returns a new order that asks for none of the goods of these orders, or null when the generator knows no others.</summary>
    public QuestInfo GenerateUnlike(List<QuestInfo> others)
    {
        var order = new Generation(this, null).Run(null, false, item => others.Exists(other => other.Tasks.Exists(task => task.Data == item)));
        return order.Tasks.Count > 0 ? order : null;
    }

    /// <summary>Generates one order and splits it into orders for one kind of goods each.</summary>
    public List<QuestInfo> GenerateMulti(ItemData _targetItem = null, params Expression.Arg[] _customArguments)
    {
        var result = new List<QuestInfo>();
        if (Generate(_targetItem, true, _customArguments) is not { } whole)
            return result;
        var cursor = 0;
        foreach (var task in whole.Tasks)
        {
            var part = new QuestInfo { OwnerID = whole.OwnerID, Tasks = [task], State = whole.State };
            while (cursor < whole.Rewards.Count && whole.Rewards[cursor++] is { } reward)
                part.Rewards.Add(reward);
            result.Add(part);
        }
        return result;
    }
}
