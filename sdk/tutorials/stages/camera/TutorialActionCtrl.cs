namespace Vantor.SDK;

/// <summary>Restricts what the player may do until the stage's list stops. The targets stay usable, also those chosen later.</summary>
public class TutorialActionCtrl : TutorialAction
{
    [Description("what the player may not do from now on")] public GameCamera.Restrictions Restrictions = GameCamera.Restrictions.Everything;

    [Description("restrictions of others that it lifts")]
    public GameCamera.Restrictions Permissions;

    [Description("the selected entities stay usable")] public bool AllowTargets = true;
    public bool AllowUITargets = true;

    // Every list releases the camera itself when it stops.
    protected override void Begin()
    {
        GameCamera.Block(Owner, Restrictions);
        GameCamera.Allow(Owner, Permissions, AllowUITargets ? UITargets : null, AllowTargets ? Targets : null);
        if (Restrictions != GameCamera.Restrictions.None && Root is TutorialBase root)
            HoldGuard.Watch(root);
        Complete();
    }
}
