namespace Vantor.SDK;

/// <summary>Base of conditions that depend on one other. Without it they are false.</summary>
public abstract class ConditionWrapper : Condition, IConditionList, ISerializable<JsonObject>
{
    [Stored] ICondition condition;

    public ICondition Condition => condition;
    public ICondition[] Conditions => [condition];

    protected override void OnInit()
    {
        if (condition == null)
            return;
        condition.Init();
        condition.OnChanged += ChildChanged;
    }

    protected override void OnDeInit()
    {
        if (condition == null)
            return;
        condition.OnChanged -= ChildChanged;
        condition.DeInit();
    }

    protected abstract void ChildChanged(ICondition _child);

    /// <summary>The other condition's own document.</summary>
    public JsonObject Serialize() => (condition as ISerializable<JsonObject>)?.Serialize();

    public void Deserialize(JsonObject _data) => (condition as ISerializable<JsonObject>)?.Deserialize(_data);
}
