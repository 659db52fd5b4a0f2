namespace Vantor.Game;

/// <summary>Removes the rubbish that an update has put on land that the player has opened already.</summary>
public class VCValidateGarbage : VCReactor
{
    [Description("the ids of the default entities that the update added")]
    public int[] newGarbageIds = [];

    protected override void OnVersionChanged(Player _player)
    {
        foreach (var id in newGarbageIds)
            if (PlayerEntities.Current.GetEntityByID((ushort)id) is { IsDefault: true } entity
                && AreaManager.GetArea(AreaManager.AreaGet(entity.ViewObjectWorldPosition)) is { Unlocked: true })
                entity.Destroy(false, true);
    }
}
