namespace Vantor.Game;

public static class ExConstructionTaps
{
    /// <summary>Finishes a site that is ready, shows the timer of one that is being built, and otherwise opens the construction window.</summary>
    public static void AnswerTap(this IConstructionSite site)
    {
        if (site.Process.IsReadyForComplete())
            site.Process.ConfirmConstructionComplete();
        else if (site.UnderConstruction)
            GUIController.ShowProgress((site as CCConstructionSite)?.Owner, site.EndTime, site.BuildDuration, site.Title.CapitalLocalize(),
                () => site.Process.SpeedUp(false), null, null);
        else if (WindowBase.GetElement<UIConstruction>() is { } window)
            window.Open(site);
    }
}
