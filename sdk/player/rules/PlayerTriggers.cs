namespace Vantor.SDK;

/// <summary>Counts how often the player got what each trigger gives, so that formulas can grow with it.</summary>
public class PlayerTriggers : PlayerStored<PlayerTriggers>
{
    public new const string NameShort = "tr", NameFull = "Triggers";

    // By the trigger's id.
    readonly Dictionary<int, ulong> index = [];

    /// <summary>A trigger was called through <see cref="Fire"/>.</summary>
    public static event Action<TriggerData> OnFire;

    /// <summary>Always 0 for silent triggers.</summary>
    public ulong GetActivationsCount(TriggerData data) => data.IsSilent ? 0 : index.GetValueOrDefault(data.ID);

    public void Fire(TriggerData data, int power, SceneObject target)
    {
        data.Fire(GetActivationsCount(data), power, target);
        OnFire.Execute(data);
    }

    public override void OnActivated() => TriggerData.OnCallTrigger += Count;
    public override void OnDeactivated() => TriggerData.OnCallTrigger -= Count;

    public override JsonObject Serialize()
    {
        var json = new JsonObject();
        foreach (var (id, count) in index)
            json[id.ToString(CultureInfo.InvariantCulture)] = count;
        return json;
    }

    public override void BeforeDeserialize(JsonObject data) => index.Clear();

    public override void Deserialize(JsonObject data)
    {
        foreach (var (key, _) in data ?? [])
            if (int.TryParse(key, CultureInfo.InvariantCulture, out var stored))
            {
                // A replaced trigger passes its count on. A missing one keeps it, because it may return.
                int id = (TriggerData.Reference)stored;
                index[id] = index.GetValueOrDefault(id) + data.Get<ulong>(key);
            }
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        OnDeactivated();
    }

    void Count(TriggerData data)
    {
        if (!data.IsSilent)
            index[data.ID] = index.GetValueOrDefault(data.ID) + 1;
    }
}
