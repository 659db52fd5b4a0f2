namespace Vantor.Game;

/// <summary>After an update, moves the things that lie outside the map's borders to the nearest free place inside.</summary>
public class VCFixMapBorders : VCReactor
{
    const int SearchRadius = 50;

    protected override void OnVersionChanged(Player _player)
    {
        foreach (var entity in _player.Entities().GetEntities().ToArray())
        {
            if (entity.GetData<ComponentMapObjectData>() is not { IsDynamic: false } data
                || Map.IsWithinMapBorders(entity.ViewObjectPosition, data.MapSize, false))
                continue;
            var inside = Map.SnapToNavGrid(entity.ViewObjectPosition, data.MapSize, false);
            entity.ViewObjectPosition = inside;
            entity.ViewObjectCreate();
            var free = inside;
            if (data.mapObject == null || !Map.FindFreeSpace(data.mapObject, inside, ref free, SearchRadius))
                continue;
            entity.ViewObjectPosition = free;
            data.mapObject.ApplyToMap();
        }
    }
}
