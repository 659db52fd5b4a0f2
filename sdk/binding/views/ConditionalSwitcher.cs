namespace Vantor.SDK;

/// <summary>
/// Exposes the number of the last true condition, counted from 1, or 0 if none is true. It also tracks them while disabled.
/// </summary>
public class ConditionalSwitcher : SceneComponent, IViewModel
{
    [Stored] List<ICondition> conditions = [];
    bool isFollowing;

    public BDNumber Mode { get; } = new(0);

    protected override void WhenStarted()
    {
        isFollowing = true;
        foreach (var condition in conditions)
            if (condition != null)
            {
                condition.Init();
                condition.OnChanged += Refresh;
            }
        // Conditions that are already true will not raise an event.
        Refresh(null);
    }

    protected override void WhenDestroyed()
    {
        if (!isFollowing)
            return;
        foreach (var condition in conditions)
            if (condition != null)
            {
                condition.DeInit();
                condition.OnChanged -= Refresh;
            }
    }

    void Refresh(ICondition _)
    {
        Mode.Value = 0;
        for (var i = 0; i < conditions.Count; i++)
            if (conditions[i] is { IsTrue: true })
                Mode.Value = i + 1;
    }
}
