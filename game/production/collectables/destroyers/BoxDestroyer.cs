namespace Vantor.Game;

/// <summary>Chooses the entities of its categories in a rectangle around the destroyer.</summary>
public class BoxDestroyer : BasicDestroyer
{
    [Description("how far it reaches along x and along z")]
    public Vector2 bounds;

    public override List<EntityBase> GetEntities(EntityDestroyer destroyer) => base.GetEntities(destroyer).FindAll(entity =>
        Vector3.Abs(entity.Position - destroyer.Position) is var away && away.X <= bounds.X && away.Z <= bounds.Y);
}
