namespace Vantor.SDK;

/// <summary>Repairs a profile from an older version in several steps, each with a target version of its own.</summary>
public abstract class VCReactor<T> : SceneComponent where T : VCPackBase
{
    public T[] Packs = [];

    protected override void WhenEnabled() => Player.OnVersionChanged += React;

    protected override void WhenDisabled() => Player.OnVersionChanged -= React;

    /// <summary>Called for every new version, before the packs.</summary>
    protected virtual void OnVersionChanged() { }

    protected virtual void ApplyPack(Player _player, T _pack) { }

    void React(Player player, GameVersion saved)
    {
        OnVersionChanged();
        foreach (var pack in Packs)
            if (pack.AnyVersion || pack.UpdateTo.IsReachedFrom(saved))
                ApplyPack(player, pack);
    }
}
