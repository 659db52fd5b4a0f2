namespace Vantor.Game;

/// <summary>The state of a building that was bought and stands under its tent. It is removed when the tent is opened.</summary>
public class CCBuildingData : CustomComponent
{
    [Description("the second of the clock at which construction ends; the game sets it")] public long endTime;
    [Description("in seconds")] public int buildTime;

    /// <summary>What opening the tent costs; null or empty when it is free or paid.</summary>
    public Item[] price;

    public List<Item> buildRewards;

    public CCBuildingData() { }

    public CCBuildingData(Item[] price, int time, List<Item> rewards) =>
        (this.price, buildTime, endTime, buildRewards) = (price, time, Clocks.time + time, rewards);

    public long EndTime => endTime;
    public bool IsReadyForComplete => Clocks.time >= endTime && !Owner.isComplete;

    /// <summary>True from the tap that opens the tent.</summary>
    internal bool IsOpening { get; set; }

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        // The clock may have been set back while the game was closed.
        endTime = Math.Min(endTime, Clocks.time + buildTime);
        owner.CheckTime();
        EntityBuildingController.OnComplete += OnComplete;
        Clocks.OnSetBack += OnClockSetBack;
    }

    public override void DeInit()
    {
        base.DeInit();
        Delay.RemoveQueue(this);
        EntityBuildingController.OnComplete -= OnComplete;
        Clocks.OnSetBack -= OnClockSetBack;
    }

    /// <summary>Pays gems to end the wait. The tent still has to be opened.</summary>
    public void SpeedUp() => ConstructionDialogs.PaySpeedUp(endTime, Owner.ViewGameObject, "speedup_build", Owner.FreeSpeedUp);

    /// <summary>The time left stays the same, and a tent that was ready stays so.</summary>
    void OnClockSetBack()
    {
        endTime -= Clocks.SecondsSetBack;
        Owner.CheckTime();
    }

    void OnComplete(EntityBase entity)
    {
        if (entity != Owner)
            return;
        var rewards = buildRewards;
        buildRewards = null;
        EntityBuildingController.GiveRewards(entity, rewards);
    }
}
