namespace Vantor.SDK;

/// <summary>Offers which condition is true, counted from 1; the last one counts, and 0 means none. It follows them also while disabled.</summary>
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
        // Those that are true already will not tell.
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
