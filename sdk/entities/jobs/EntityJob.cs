namespace Vantor.SDK;

/// <summary>One job of a queue. It has no timer of its own, only the second of the clock at which it is done.</summary>
public class EntityJob : EntityProduction
{
    Moment end;

    /// <summary>A job without a product.</summary>
    public EntityJob(long endingTime, int length) => (this.endingTime, Length) = (endingTime, length);

    public EntityJob(ItemCraftData recipe, long endingTime) : base(recipe) => (this.endingTime, Length) = (endingTime, recipe.Time);

    public EntityJob(int itemId, double count, long endingTime, int length) : this(endingTime, length) => (ID, Count) = (itemId, count);

    public EntityJob(JsonObject data) => Deserialize(data);

    public long endingTime { get => end; set => end = value; }

    /// <summary>The duration in seconds with which the job was queued.</summary>
    public int Length { get; private set; }

    /// <summary>The seconds left, never below 0.</summary>
    public int Timer => Clocks.SecondsTill(endingTime);

    public bool CheckJobDone() => Clocks.time >= endingTime;

    public override JsonObject Serialize()
    {
        var data = base.Serialize();
        data["t"] = endingTime;
        data["l"] = Length;
        return data;
    }

    public override void Deserialize(JsonObject data)
    {
        base.Deserialize(data);
        end = data.Get<Moment>("t", Clocks.time);
        Length = data.Get("l", -1);
    }
}
