namespace Vantor.Game;

/// <summary>Shows the <see cref="ConstructionSite"/> on its object and takes the taps on it.</summary>
public class SceneSiteView : SceneComponent, IClickable
{
    [Stored, Description("has the modes Broken, Construction, Completed and Normal")]
    ModeSwitcher modes;

    ConstructionSite site;
    BubbleGroup bubble;

    void IClickable.OnTap()
    {
        if (site.CanBuildMore)
            site.AnswerTap();
    }

    // The site is on the same object, so these handlers go with it.
    protected override void WhenStarted()
    {
        site = SceneObject.Get<ConstructionSite>();
        site.OnRestored += Refresh;
        site.Process.OnConstructionStarted += Refresh;
        site.Process.OnReadyForComplete += Refresh;
        site.Process.OnComplete += OnComplete;
        Refresh();
    }

    void OnComplete()
    {
        Refresh();
        ConstructionEffectsHandler.Celebrate(Transform.Position);
    }

    void Refresh()
    {
        var state = site.Repaired ? ConstructionState.Normal : site.GetWorkState();
        modes.SetMode(state.ToString());
        if (state == ConstructionState.Completed && bubble == null)
            bubble = ConstructionBubblesHandler.Show(Bubbles.GetBubbleNode(Transform), this);
        else if (state != ConstructionState.Completed && bubble != null)
        {
            bubble.RemoveGroup();
            bubble = null;
        }
    }
}
