namespace Vantor.Game;

/// <summary>Opens a window.</summary>
public class TutorialActionUIOpen : TutorialAction
{
    [Description("the class of the window")]
    public TypeSerialized Target;

    [Description("an entity's window opens for the first target")]
    public bool OpenForTarget;

    [Description("what the window is opened with")]
    public string windowParameter = "";

    protected override void Begin()
    {
        if (WindowBase.GetElement(Target) is { } window)
        {
            var entityWindow = OpenForTarget ? window as EntityWindowBase : null;
            var hasParameter = !string.IsNullOrWhiteSpace(windowParameter);
            var isOpened = entityWindow == null ? hasParameter ? window.Open(windowParameter) : window.Open()
                : hasParameter ? entityWindow.Open(GetTarget<EntityBase>(), windowParameter) : entityWindow.Open(GetTarget<EntityBase>());
            if (!isOpened && hasParameter)
                EngineLog.Error($"[TutorialActionUIOpen] Stage:{ObjectName} wrong interface type", this);
            else if (!window.IsOpened)
                EngineLog.Warning($"{ObjectName} could not open {Target}", this);
        }
        Complete();
    }
}
