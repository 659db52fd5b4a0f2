namespace Vantor.Game;

/// <summary>Names a premade order: the id of its generator, and its number there.</summary>
public readonly record struct TaskPremadeID(int OwnerID, short ID)
{
    public const int MaxLegacyOwnerID = 32768;

    public TaskPremadeID(TaskData owner, short id) : this(owner.ID, id) { }

    /// <summary>Older saves keep both parts in one number.</summary>
    public TaskPremadeID(int legacy) : this(GetOwnerID(legacy), GetQuestID(legacy)) { }

    public static int GetOwnerID(int legacy) => (legacy >> 16) - 1;
    public static short GetQuestID(int legacy) => (short)legacy;

    public static JsonObject Serialize(TaskPremadeID id) => new() { ["o"] = id.OwnerID, ["i"] = id.ID };

    /// <summary>Any unexpected value gives an id that names no order.</summary>
    public static TaskPremadeID Deserialize(object value) => value switch
    {
        int legacy => new(legacy),
        long legacy => new((int)legacy),
        JsonObject json => new(json.Get("o", -1), json.Get<short>("i", -1)),
        _ => new(-1, -1),
    };

    public override string ToString()
    {
        var owner = TaskDatabase.Get(OwnerID);
        return owner == null ? $"{ID}" : $"{owner.ObjectName}'s Premade<{ID}>";
    }
}
