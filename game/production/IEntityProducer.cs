namespace Vantor.Game;

/// <summary>What windows and views need to know of anything that produces.</summary>
public interface IEntityProducer
{
    /// <summary>A finished product waits to be collected.</summary>
    bool IsReady();

    /// <summary>It can take a new job.</summary>
    bool IsIdle();

    bool IsWorking();

    /// <summary>There is no room for another product.</summary>
    bool DropIsFull();

    EntityDrop[] GetDrop();

    /// <param name="drop">Null collects everything.</param>
    /// <param name="one">Collects a single unit of the drop.</param>
    bool TryCollect(EntityDrop drop, bool one);
}
