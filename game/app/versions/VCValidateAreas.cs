namespace Vantor.Game;

/// <summary>After an update, opens the locked areas on which the player has built, or from which something was removed.</summary>
public class VCValidateAreas : VCReactor
{
    protected override void OnVersionChanged(Player _player)
    {
        if (AreaManager.Instance == null)
            return;
        var store = _player.Entities();
        foreach (var entity in store.GetEntities().ToArray())
            if (!entity.IsDefault && entity.Parent == null && AreaManager.FindArea(entity.ViewObjectPosition) is { Unlocked: false } area)
                area.Set(true, true);
        foreach (var area in AreaManager.Instance.Areas)
            if (!area.Unlocked && Array.Exists(area.OwnedEntities, id => store.GetEntityByID(id) == null))
                area.Set(true, true);
    }
}
