namespace Vantor.Game;

/// <summary>A producer that runs its first recipe by itself whenever it is complete and empty.</summary>
public class EntityHouse : EntityProducer
{
    /// <summary>Call this after any repair: a house that was broken starts its work.</summary>
    public static void OnEntityRepaired(EntityBase repaired)
    {
        if (repaired.GetData<IRepairData>() is not { IsRepaired: true })
            return;
        // A repair is also announced while the profile loads, before a house has read its saved job.
        foreach (var house in repaired.Controller.GetEntities<EntityHouse>(house => house.isStarted))
            house.StartJobSafe();
    }

    bool isStarted;

    public override void Start()
    {
        base.Start();
        isStarted = true;
        if (jobs != null)
            jobs.OnDropsClaimed += OnDropsClaimed;
        StartJobSafe();
    }

    public override void OnBuild() => StartJobSafe();

    public override void Deinit()
    {
        base.Deinit();
        if (jobs != null)
            jobs.OnDropsClaimed -= OnDropsClaimed;
    }

    public void StartJobSafe()
    {
        if (isComplete && !IsWorking() && !IsReady())
            StartJob();
    }

    void OnDropsClaimed(ComponentJobQueueData queue) => StartJob();
}
