namespace Vantor.SDK;

/// <summary>Base of the displays of a trigger.</summary>
public abstract class UiActionTriggerDrawerBase : SceneComponent
{
    protected IActionTrigger currentTrigger;

    public bool IsInitialized { get; private set; }

    public virtual void Init(IActionTrigger _actionTrigger)
    {
        currentTrigger = _actionTrigger;
        IsInitialized = true;
    }

    public virtual void DeInit() => IsInitialized = false;
}
