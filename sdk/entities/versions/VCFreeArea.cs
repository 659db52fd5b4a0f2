/*
 * Goes through the player's entities on a version change and removes those whose view position
 * lies inside the area, except the ignored ids.
 */
namespace Vantor.SDK;

/// <summary>Clears a part of the map after an update. Entities that stand there go into the player's storage or are destroyed.</summary>
public class VCFreeArea : VCReactor
{
    [Description("the area; its height does not count")]
    public HitBox Collider;

    [EntityDefault] public ushort[] EntitiesToIgnore = [];

    [Category, Description("entities of these categories are destroyed, not stored")]
    public int[] CategoriesToDestroy = [];

    public bool IsInside(Vector3 position)
    {
        if (Collider == null)
            return false;
        // Half the size each way, edges included: a centre of 10 and a size of 4 take X from 8 to
        // 12. Rotation is not considered.
        var distance = (position - Transform.Position - Collider.Center).Abs();
        return distance.X <= Collider.Size.X / 2 && distance.Z <= Collider.Size.Z / 2;
    }

    protected override void OnVersionChanged(Player _player)
    {
        var store = _player.Entities();
        // Both branches below destroy the entity, which can change the store's list, so the loop
        // runs over a copy.
        foreach (var entity in store.GetEntities().ToArray())
        {
            if (entity.IsDestroyed || EntitiesToIgnore.Contains(entity.ID) || !IsInside(entity.ViewObjectPosition))
                continue;
            if (CategoriesToDestroy.Contains(entity.EntityData.Category))
                entity.Destroy(false, true);
            else
                store.AddEntityInStorage(entity, true);
        }
    }
}
