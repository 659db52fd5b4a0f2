namespace Vantor.SDK;

/// <summary>True when all conditions are true, or with `any` at least one. An empty list is true.</summary>
public class ConditionList : Condition, IConditionList, ISerializable<JsonObject>
{
    [Stored] ICondition[] conditions = [];
    [Stored, Description("one true condition is enough; otherwise all must be true")] bool any;

    public ICondition[] Conditions => conditions;
    public bool Any => any;

    protected override void OnInit()
    {
        foreach (var child in conditions)
        {
            child.Init();
            child.OnChanged += Update;
        }
        Update(null);
    }

    protected override void OnDeInit()
    {
        foreach (var child in conditions)
        {
            child.OnChanged -= Update;
            child.DeInit();
        }
    }

    void Update(ICondition _) =>
        // The first child whose value equals `any` decides the result. If there is none, the result is the opposite.
        IsTrue = conditions.Length == 0 || Array.Exists(conditions, child => child.IsTrue == any) == any;

    /// <summary>Returns the children's documents, keyed by their index.</summary>
    public JsonObject Serialize()
    {
        JsonObject result = null;
        for (var i = 0; i < conditions.Length; i++)
            if (conditions[i] is ISerializable<JsonObject> child && child.Serialize() is { } saved)
                (result ??= []).Set(i.ToString(), saved);
        return result;
    }

    public void Deserialize(JsonObject _data)
    {
        for (var i = 0; i < conditions.Length; i++)
            if (conditions[i] is ISerializable<JsonObject> child)
                child.Deserialize(_data.Get<JsonObject>(i.ToString()));
    }
}
