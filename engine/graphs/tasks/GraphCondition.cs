namespace Vantor.Engine;

/// <summary>A task that answers a question. It is enabled while its graph runs.</summary>
public abstract class GraphCondition : GraphTask
{
    [Description("negates the result")]
    public bool Invert;

    bool isEnabled;

    /// <summary>Returns the answer, turned round with <see cref="Invert"/>.</summary>
    public bool Evaluate() => FindAgent() && Check() != Invert;

    protected abstract bool Check();
    protected virtual void OnEnable() { }
    protected virtual void OnDisable() { }

    internal override void OnGraphStarted()
    {
        isEnabled = true;
        OnEnable();
    }

    internal override void OnGraphStopped()
    {
        if (!isEnabled)
            return;
        isEnabled = false;
        OnDisable();
    }
}
