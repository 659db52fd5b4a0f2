namespace Vantor.Game;

/// <summary>A workshop. It takes jobs while it has free slots, however many products wait on it.</summary>
public class EntityBusiness : EntityProducer
{
    public override bool IsIdle() => !IsWorking() || jobs.jobs.Count < jobs.queueSlots;

    public override bool DropIsFull() => false;
}
