namespace Vantor.SDK;

/// <summary>The base of the graph actions that change an achievement.</summary>
public abstract class AchievementAction : GraphAction<Transform>
{
    [Id(typeof(AchievementDatabase))]
    public int id = -1;

    protected abstract void Change(AchievementManager manager);

    protected override void OnExecute()
    {
        Change(AchievementManager.Current);
        End(true);
    }
}
