namespace Vantor.SDK;

/// <summary>
/// Shows its object while a condition is true, hides it otherwise, and tells others. The object must be active in the
/// data, for a hidden one never begins to listen.
/// </summary>
public class OnCondition : SceneComponent
{
    [Stored] ICondition condition;
    [Stored] bool activate = true;
    [Stored] DesignerEvent<bool> action = new();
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
