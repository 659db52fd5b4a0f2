/*
 * Waits for the entities to load and then finds new places for those that the pack selects.
 * ApplyPack only remembers the player and the pack and subscribes to PlayerEntities.OnLoaded,
 * because the search needs the views, which exist by then. RepositionOnLoad requests the colliders
 * of all entities first and then passes the selected ones to ResetEnt.
 */
namespace Vantor.SDK;

/// <summary>After an update, moves default entities whose cells are taken to the nearest free place. Only the last due pack is used.</summary>
public class VCRepositionEntities : VCReactor<VCRepositionEntities.VersionUpdateInfo>
{
    const int SearchRings = 50;

    static Player currentPlayer;
    static VersionUpdateInfo currentPack;

    public static void ResetEnt(EntityBase entity)
    {
        var data = entity.GetData<ComponentMapObjectData>();
        if (!entity.IsDefault || data == null || !data.IsClickable)
            return;
        entity.ViewObjectCreate();
        var place = Vector3.Zero;
        // An entity stays where it is if its place is free, or if no free place is found within
        // the search range.
        if (data.mapObject == null || Map.CheckFreeSpace(data.mapObject, entity.Position)
            || !Map.FindFreeSpace(data.mapObject, entity.Position, ref place, SearchRings))
            return;
        entity.ViewObjectWorldPosition = place;
        data.mapObject.ApplyToMap();
    }

    protected override void ApplyPack(Player _player, VersionUpdateInfo _pack)
    {
        currentPlayer = _player;
        currentPack = _pack;
        // Removing the handler first keeps a single subscription when several packs are due.
        PlayerEntities.OnLoaded -= RepositionOnLoad;
        PlayerEntities.OnLoaded += RepositionOnLoad;
    }

    static void RepositionOnLoad(PlayerEntities store)
    {
        PlayerEntities.OnLoaded -= RepositionOnLoad;
        var (player, pack) = (currentPlayer, currentPack);
        (currentPlayer, currentPack) = (null, null);
        if (player == null)
            return;
        foreach (var entity in player.Entities().GetEntities().ToArray())
        {
            entity.ViewObjectCreate();
            if (entity.GetViewComponentInChildren<MapObject>() is { } mapObject)
                mapObject.RequestColliders();
        }
        pack.SelectByCategory(player).ForEach(ResetEnt);
        pack.SelectByType(player).ForEach(ResetEnt);
    }

    public class VersionUpdateInfo : VCEntityPack;
}
