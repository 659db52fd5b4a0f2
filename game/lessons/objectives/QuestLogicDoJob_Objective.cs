namespace Vantor.Game;

/// <summary>A number of jobs: a random part, plus a share of the buildings that the player owns.</summary>
public class QuestLogicDoJob_Objective : Objective
{
    [Description("the share of the owned buildings that is added to the target")]
    public float Koef;

    [Description("the bounds of the random part; both can be drawn")]
    public int MinAdd = 1, MaxAdd = 3;

    public int Count;
    public int Progress;
    public EntityData EntityType;

    public void Generate(int category) => Roll(Koef * PlayerEntities.Current.GetEntities(category).Count);

    public void Generate(EntityData type)
    {
        if (type == null)
            return;
        EntityType = type;
        Roll(Math.Max(Koef, 0) * PlayerEntities.Current.GetEntities(type).Count);
    }

    public override JsonObject Serialize()
    {
        var data = new JsonObject(base.Serialize()) { ["c"] = Count, ["p"] = Progress };
        if (EntityType != null)
            data["e"] = EntityType.ID;
        return data;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        _data.Get("c", ref Count);
        _data.Get("p", ref Progress);
        EntityType = EntityDatabase.Get(_data.Get("e", -1));
    }

    void Roll(float share)
    {
        Count = Math.Max(1, Dice.Range(MinAdd, MaxAdd + 1) + (int)MathF.Ceiling(share));
        // A running quest counts in the variant of its template, so the next run would begin where the last one ended.
        Progress = 0;
    }
}
