/*
 * Moves default entities back to their default position: ApplyPack passes what the pack selects to
 * ResetEnt, which skips an entity that is not default or has no default position.
 */
namespace Vantor.SDK;

/// <summary>Puts entities back where designers placed them, after an update.</summary>
public class VCResetEntities : VCReactor<VCResetEntities.VersionUpdateInfo>
{
    public static void ResetEnt(EntityBase entity)
    {
        if (!entity.IsDefault || PlayerEntities.GetDefaultPosition(entity.ID) is not { } position)
            return;
        entity.ViewObjectPosition = position;
        // Runs after the position is set, so that the map gets the new place.
        if (entity.GetViewComponent<MapObject>() is { } mapObject)
            mapObject.ApplyToMap();
    }

    protected override void ApplyPack(Player _player, VersionUpdateInfo _pack) => _pack.Select(_player).ForEach(ResetEnt);

    public class VersionUpdateInfo : VCEntityPack
    {
        [Description("true selects by Entities, false by Categories")]
        public bool mode = true;

        public List<EntityBase> Select(Player player) => mode ? SelectByType(player) : SelectByCategory(player);
    }
}
