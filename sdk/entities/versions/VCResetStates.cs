/*
 * Takes players of at least minLevel and switches the selected entities that are in stateFrom to
 * stateTo; entities in another state stay as they are.
 */
namespace Vantor.SDK;

/// <summary>Changes the state of entities after an update.</summary>
public class VCResetStates : VCReactor<VCResetStates.VersionUpdateInfo>
{
    public static void ResetEnt(EntityBase entity, VersionUpdateInfo pack)
    {
        if (entity.CurrentEntityState == pack.stateFrom)
            entity.StateChange(pack.stateTo);
    }

    protected override void ApplyPack(Player _player, VersionUpdateInfo _pack)
    {
        // The limit itself passes: with minLevel 10, level 9 is skipped and level 10 is handled.
        if (_player.level < _pack.minLevel)
            return;
        foreach (var entity in _pack.Select(_player))
            ResetEnt(entity, _pack);
    }

    public class VersionUpdateInfo : VCResetEntities.VersionUpdateInfo
    {
        [Description("players below this level are left alone")]
        public int minLevel;

        public EntityState stateFrom, stateTo;
    }
}
