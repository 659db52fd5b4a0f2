namespace Vantor.Game;

/// <summary>The state of a building that was bought and stands under its tent. It is removed when the tent is opened.</summary>
public class CCBuildingData : CustomComponent, IStored
{
    [Stored("endTime"), Description("the second of the clock at which construction ends; the game sets it")] long storedEndTime;
    [Description("in seconds")] public int buildTime;

    /// <summary>What opening the tent costs; null or empty when it is free or paid.</summary>
    public Item[] price;

    public List<Item> buildRewards;

    Moment end;

    public CCBuildingData() { }

    public CCBuildingData(Item[] price, int time, List<Item> rewards) =>
        (this.price, buildTime, endTime, buildRewards) = (price, time, Clocks.time + time, rewards);

    public long endTime { get => end; set => end = value; }
    public long EndTime => end;
    public bool IsReadyForComplete => Clocks.time >= endTime && !Owner.isComplete;

    /// <summary>True from the tap that opens the tent.</summary>
    internal bool IsOpening { get; set; }

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        owner.CheckTime();
        EntityBuildingController.OnComplete += OnComplete;
    }

    public override void DeInit()
    {
        base.DeInit();
        Delay.RemoveQueue(this);
        EntityBuildingController.OnComplete -= OnComplete;
    }

    /// <summary>Pays gems to end the wait. The tent still has to be opened.</summary>
    public void SpeedUp() => Payment.PayToHurry(() => end, Owner.FreeSpeedUp, Owner.ViewGameObject, "speedup_build");

    void IStored.BeforeStored() => storedEndTime = end;

    void IStored.AfterLoaded() => end = Moment.Read(storedEndTime);

    void OnComplete(EntityBase entity)
    {
        if (entity != Owner)
            return;
        var rewards = buildRewards;
        buildRewards = null;
        EntityBuildingController.GiveRewards(entity, rewards);
    }
}
