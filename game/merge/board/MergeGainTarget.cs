namespace Vantor.Game;

/// <summary>While it is shown, gained merge pieces fly to its object. The one that was switched on last wins.</summary>
[Needs(typeof(ResourceIndicator))]
public class MergeGainTarget : SceneComponent
{
    protected override void WhenEnabled() => DropAnimator.OverrideIndicator += Choose;

    protected override void WhenDisabled() => DropAnimator.OverrideIndicator -= Choose;

    void Choose(int id, ref ResourceIndicator indicator)
    {
        if (MergeCache.GetElement(id) != null)
            indicator = SceneObject.Get<ResourceIndicator>();
    }
}
