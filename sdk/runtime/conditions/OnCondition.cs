namespace Vantor.SDK;

/// <summary>
/// Shows its object while a condition is true, hides it otherwise, and raises events. The object must be active in the data,
/// because an inactive one never subscribes.
/// </summary>
public class OnCondition : SceneComponent
{
    [Stored] ICondition condition;
    [Stored, Description("its object is active exactly while the condition is true")] bool activate = true;
    [Stored, Description("called with the new value at every change")] DesignerEvent<bool> action = new();
    [Stored] DesignerEvent actionOnTrue = new(), actionOnFalse = new();

    protected override void WhenCreated()
    {
        if (condition == null)
            return;
        condition.Init();
        condition.OnChanged += Apply;
        Apply(condition);
    }

    protected override void WhenDestroyed()
    {
        if (condition == null)
            return;
        condition.OnChanged -= Apply;
        condition.DeInit();
    }

    void Apply(ICondition _sender)
    {
        var isTrue = _sender.IsTrue;
        if (activate)
            SceneObject.SetActive(isTrue);
        action.Invoke(isTrue);
        (isTrue ? actionOnTrue : actionOnFalse).Invoke();
    }
}
