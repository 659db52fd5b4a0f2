namespace Vantor.SDK;

/// <summary>Keeps a value for each running tutorial, act or list. When that stops, however it stops, its value is removed and released.</summary>
public sealed class UntilStop<T>(Action<ITutorialStageController, T> release = null) where T : class
{
    readonly Dictionary<ITutorialStageController, T> values = [];

    public Dictionary<ITutorialStageController, T> All => values;

    /// <summary>Null when there is none. Replacing a value does not release the old one.</summary>
    public T this[ITutorialStageController controller]
    {
        get => values.GetValueOrDefault(controller);
        set
        {
            if (!values.ContainsKey(controller))
                controller.OnStopEvent += Release;
            values[controller] = value;
        }
    }

    /// <summary>Removes and releases the value now.</summary>
    public void Release(ITutorialStageController controller)
    {
        controller.OnStopEvent -= Release;
        if (values.Remove(controller, out var value))
            release?.Invoke(controller, value);
    }
}
