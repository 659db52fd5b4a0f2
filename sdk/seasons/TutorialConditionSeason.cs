namespace Vantor.SDK;

/// <summary>The base of the stages that wait for a change of one season.</summary>
public abstract class TutorialConditionSeason : TutorialCondition
{
    [Season]
    public string seasonName = "";

    protected abstract bool HasHappened(SeasonManager seasons);
    protected abstract void Subscribe();

    protected override void Begin()
    {
        if (string.IsNullOrWhiteSpace(seasonName))
        {
            EngineLog.Warning($"{GetType().Name}: Season name is empty.", this);
            Complete();
        }
        else if (HasHappened(SeasonManager.Active))
            Complete();
        else
            Subscribe();
    }

    protected void OnChanged(Season season)
    {
        if (season.Name == seasonName)
            Complete();
    }
}
