namespace Vantor.SDK;

/// <summary>Moves items to their new storages after an update has changed the filters.</summary>
public class VCRedistributeItems : VCReactor<VCRedistributeItems.Pack>
{
    protected override void ApplyPack(Player _player, Pack _pack) => _player.Items().RedistributeItems();

    public class Pack : VCPackBase;
}
