namespace Vantor.SDK;

/// <summary>Waits until a season is closed.</summary>
public class TutorialConditionSeasonClosing : TutorialConditionSeason
{
    [Description("a season that was closed before this load does not count")]
    public bool isJustClosed;

    protected override bool HasHappened(SeasonManager seasons) => isJustClosed ? seasons.IsJustClosed(seasonName) : seasons.IsClosed(seasonName);
    protected override void Subscribe() => SeasonManager.OnClosed += OnChanged;
    protected override void End() => SeasonManager.OnClosed -= OnChanged;
}
