namespace Vantor.Game;

/// <summary>Chooses the entities of its categories that are nearer to the destroyer than the radius.</summary>
public class CircleDestroyer : BasicDestroyer
{
    public float radius;

    public override List<EntityBase> GetEntities(EntityDestroyer destroyer) =>
        base.GetEntities(destroyer).FindAll(entity => Vector3.Distance(entity.Position, destroyer.Position) < radius);
}
