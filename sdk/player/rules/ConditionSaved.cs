namespace Vantor.SDK;

/// <summary>Keeps the progress of another condition in the profile, for owners that do not save their conditions, such as lessons.</summary>
public class ConditionSaved : Condition
{
    [Stored, Description("the key of its section in the profile")] string key = "";
    [Stored] ConditionProgressable condition;

    protected override void OnInit()
    {
        OnDeInit();
        condition.Deserialize(PlayerData.Get<JsonObject>(key) ?? []);
        condition.Init();
        condition.OnProgressChanged += Save;
        condition.OnChanged += Follow;
        Follow(condition);
    }

    protected override void OnDeInit()
    {
        condition.OnProgressChanged -= Save;
        condition.OnChanged -= Follow;
        condition.DeInit();
    }

    void Save() => PlayerData.Set(key, condition.Serialize(), Player.Current);

    void Follow(ICondition changed) => IsTrue = changed.IsTrue;
}
