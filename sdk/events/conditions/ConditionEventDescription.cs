namespace Vantor.SDK;

/// <summary>Tells the player to interact with the event behind a condition, and shows that event.</summary>
public abstract class ConditionEventDescription<T> : ConditionDescription<T> where T : class, ICondition
{
    public StringLocale InteractLocale = "condition_event_interact";

    public abstract IBlackboardReference GetReference(T condition);

    public override string GetDescription(T condition) => GetReference(condition) != null ? InteractLocale.Text : null;

    public override bool CanShow(T condition) => GetReference(condition)?.Board is Event;

    public override void Show(T condition)
    {
        if (GetReference(condition)?.Board is Event target)
            GameCamera.Instance.Show(target.Transform, 0, false);
    }
}
