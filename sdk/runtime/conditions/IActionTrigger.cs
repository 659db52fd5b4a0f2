namespace Vantor.SDK;

/// <summary>Goes off at moments that designers choose.</summary>
public interface IActionTrigger
{
    event ActionTriggerDelegate OnTriggered;

    void Init();
    void DeInit();

    /// <summary>Starts over without going off.</summary>
    void Reset();
}
