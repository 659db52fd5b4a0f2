namespace Vantor.Game;

/// <summary>Chooses what a destroyer clears.</summary>
public interface IEntityDestroyer
{
    List<EntityBase> GetEntities(EntityDestroyer destroyer);
}
