namespace Vantor.SDK;

/// <summary>A trigger that fires at moments that designers choose.</summary>
public interface IActionTrigger
{
    event ActionTriggerDelegate OnTriggered;

    void Init();
    void DeInit();

    /// <summary>Restarts the trigger without firing it.</summary>
    void Reset();
}
