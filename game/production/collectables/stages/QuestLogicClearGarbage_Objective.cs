/*
 * Works out a quest's goal from the garbage that FindGarbage returns, and saves it with the
 * progress made.
 */
namespace Vantor.Game;

/// <summary>How much garbage a quest asks for: a share of what the player can reach.</summary>
public class QuestLogicClearGarbage_Objective : Objective
{
    [Description("the share of the garbage beyond MinAmount that is asked for")]
    public float Koef;

    [Description("with less garbage on open land, the quest is abandoned")]
    public int MinAmount = 3;

    [Description("the most obstacles that the goal may ask for")] public int MaxAmount = 100;

    public int GarbageCount { get; set; }
    public int Progress { get; set; }

    /// <summary>The garbage that can be tapped.</summary>
    public static List<EntityGarbage> FindGarbage() =>
        PlayerEntities.Current.GetEntities<EntityGarbage>(static garbage => garbage.GetData<ComponentMapObjectData>().IsClickable);

    public override void OnGenerate()
    {
        var found = FindGarbage().Count;
        // With Koef 0.5, MinAmount 3 and 13 found, 0.5 * 10 + 3 gives 8. The goal cannot exceed
        // what was found, so finding fewer than MinAmount leaves it below that limit, which is
        // what ShouldAbandon tests.
        GarbageCount = Math.Min(Math.Min(MaxAmount, found), (int)MathF.Round(Koef * (found - MinAmount) + MinAmount));
        Progress = 0;
    }

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["p"] = Progress;
        data["t"] = GarbageCount;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Progress = _data.Get("p", 0);
        // A record without a goal asks for one removal.
        GarbageCount = _data.Get("t", 1);
    }
}
