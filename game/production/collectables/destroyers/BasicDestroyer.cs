/*
 * Supplies the targets that a destroyer clears and its highlight repaints; subclasses narrow the
 * list by distance.
 */
namespace Vantor.Game;

/// <summary>Chooses all entities of some categories on unlocked land.</summary>
public class BasicDestroyer : IEntityDestroyer
{
    [Category, Description("the categories of entities that it chooses")] public int[] allowed = [];

    public virtual List<EntityBase> GetEntities(EntityDestroyer destroyer)
    {
        // A list of its own, so the caller can destroy entities while walking through it.
        var found = new List<EntityBase>();
        foreach (var category in allowed)
            found.AddRange(destroyer.Controller.GetEntities(category).FindAll(static entity => AreaManager.GetUnlocked(entity.Position)));
        return found;
    }
}
