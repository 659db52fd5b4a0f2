namespace Vantor.Samples;

/// <summary>An objective as small as one can be: get some of an item, from now on.</summary>
public class SampleGoal : QuestLogic, IQuestLogicItem
{
    public Item item = new();

    double gained;

    public Item ItemRequested => item;

    public override void Show() => ItemSources.Show(item.Data);

    public override string GetObjectivesCorrect() => item.Count > 0 ? null : "the goal asks for nothing";

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = gained;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        gained = _data.Get("p", 0d);
    }

    protected override void OnQuestBegin()
    {
        base.OnQuestBegin();
        PlayerItems.OnGlobalItemsUpdate += ItemsChanged;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        PlayerItems.OnGlobalItemsUpdate -= ItemsChanged;
    }

    protected override void OnStart() => CompleteIfMet();

    protected override QuestActions.Objective GetObjectivesInfo() => new(this, item.Data.Label, item.Icon, gained, item.Count);

    void ItemsChanged(int id, double count, SceneObject source)
    {
        if (id != item.id || count <= 0)
            return;
        gained += count;
        RaiseProgressUpdate();
        CompleteIfMet();
    }

    void CompleteIfMet()
    {
        if (gained >= item.Count)
            Complete();
    }
}
