namespace Vantor.SDK;

/// <summary>Waits for something that designers choose, and listens to it only while the stage runs.</summary>
public abstract class TutorialConditionWatch : TutorialCondition
{
    bool isWatching;

    /// <summary>What the designers have chosen. The stage does not wait for null.</summary>
    protected abstract object Watched { get; }

    protected virtual string EmptyError => "Unlock condition is empty";

    /// <summary>Begins to listen, and completes the stage if there is nothing to wait for.</summary>
    protected abstract void Watch();

    protected abstract void Unwatch();

    protected override void Begin()
    {
        if (Watched == null)
        {
            EngineLog.Error(EmptyError, this);
            Complete();
            return;
        }
        isWatching = true;
        Watch();
    }

    protected override void End()
    {
        if (!isWatching)
            return;
        isWatching = false;
        Unwatch();
    }

    protected override string Autoname() => ": " + (Watched?.GetType().Name ?? "null");
}
