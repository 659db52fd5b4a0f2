namespace Vantor.SDK;

/// <summary>Repairs a profile once, when a build at or past the target version loads a profile from before it.</summary>
public abstract class VCReactor : SceneComponent
{
    [Description("the version that brought the change")]
    public GameVersion TargetVersion;

    protected override void WhenEnabled() => Player.OnVersionChanged += React;

    protected override void WhenDisabled() => Player.OnVersionChanged -= React;

    protected virtual void OnVersionChanged(Player _player) { }

    void React(Player player, GameVersion saved)
    {
        if (TargetVersion.IsReachedFrom(saved))
            OnVersionChanged(player);
    }
}
