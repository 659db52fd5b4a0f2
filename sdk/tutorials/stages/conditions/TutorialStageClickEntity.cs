/*
 * Begin lets the targets through the restrictions, subscribes to their map data and starts
 * KeepInReach, which checks twice a second that a target can still be tapped. A tap completes the
 * stage through TakeTap or Tapped, and End takes back the permission, the handlers and the
 * routine.
 */
namespace Vantor.SDK;

/// <summary>Waits for a tap on one of the entity targets, which stay tappable under any restriction.</summary>
public class TutorialStageClickEntity : TutorialCondition
{
    [Description("whether the stage takes the tap, so that the entity does not react to it")]
    public bool HighPriority;

    List<ComponentMapObjectData> SubscribedTo;

    protected override void Begin()
    {
        SubscribedTo = this.TargetMapData();
        if (Targets.Count == 0)
        {
            // Without targets no tap could ever come, so the stage does not hold up its list.
            Complete();
            return;
        }
        GameCamera.Allow(this, GameCamera.Restrictions.None, null, Targets);
        foreach (var data in SubscribedTo)
            if (HighPriority)
                data.OnSelectFirst += TakeTap;
            else
                data.OnSelectSecond += Tapped;
        StartCoroutine(KeepInReach());
    }

    protected override void End()
    {
        StopAllCoroutines();
        GameCamera.Disallow(this);
        // Begin added one of the two handlers; removing the other does nothing, so HighPriority
        // need not be checked. The list is null if Begin has not filled it.
        foreach (var data in SubscribedTo ?? [])
        {
            data.OnSelectFirst -= TakeTap;
            data.OnSelectSecond -= Tapped;
        }
        SubscribedTo = null;
    }

    bool TakeTap(bool isOwnPlayer)
    {
        Complete();
        // The stage completes whoever owns the entity, but the answer to OnSelectFirst depends on
        // isOwnPlayer.
        return isOwnPlayer;
    }

    void Tapped(bool isOwnPlayer) => Complete();

    /// <summary>The player cannot tap what is gone, or what lies off the screen while the map may not be moved.</summary>
    IEnumerator KeepInReach()
    {
        var interval = Yield.Seconds(0.5f);
        // One remaining target is enough to go on waiting; when the last is gone, the loop ends
        // and the stage gives up.
        while (SubscribedTo.Exists(static data => data != null && StageTargets.Exists(data.Entity)))
        {
            yield return interval;
            var camera = GameCamera.Instance;
            // The camera steps in when the player may not move the map, it is idle itself, and no
            // target view is on the screen.
            if (camera != null && !camera.IsShowing && !camera.IsZooming && (GameCamera.GetRestrictions() & GameCamera.Restrictions.Move) != 0
                && this.TargetViews() is [var first, ..] views && !views.Exists(IsOnScreen))
                camera.Show(first.Transform);
        }
        GiveUp("none of its targets can be tapped");
    }

    /// <summary>
    /// A strip of 3 percent along each edge counts as off the screen: X 0.02 fails, 0.5 passes.
    /// </summary>
    static bool IsOnScreen(SceneObject view) =>
        GameCamera.Camera.WorldToViewport(view.Transform.Position) is { X: > 0.03f and < 0.97f, Y: > 0.03f and < 0.97f };
}
