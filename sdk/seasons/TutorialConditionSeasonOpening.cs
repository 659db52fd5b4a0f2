namespace Vantor.SDK;

/// <summary>Waits until a season is open.</summary>
public class TutorialConditionSeasonOpening : TutorialConditionSeason
{
    [Description("a season that was open before this load does not count")]
    public bool isJustOpened;

    protected override bool HasHappened(SeasonManager seasons) => isJustOpened ? seasons.IsJustOpened(seasonName) : seasons.IsOpened(seasonName);
    protected override void Subscribe() => SeasonManager.OnOpened += OnChanged;
    protected override void End() => SeasonManager.OnOpened -= OnChanged;
}
