namespace Vantor.SDK;

/// <summary>
/// Renders values into its target when it is enabled and on each change, and releases them when it is disabled. Without its
/// values the target stays as designed.
/// </summary>
public abstract class BindLabelBase<TComponent> : SceneComponent, IBinder, ITemplateLoaded where TComponent : EngineObject
{
    public const string ComponentMenuPath = "Bindings/";

    [Stored, Description("what it shows the value in; left out, the one on its own object")] protected TComponent target;

    /// <summary>Returns all values that the binder reads, always in the same order.</summary>
    protected abstract IEnumerable<IBoundValue> GetDefinedValues();

    /// <summary>
    /// Renders the target, which is not null. <paramref name="isModified"/> is true for a change and false the first time.
    /// </summary>
    protected virtual void Render(bool isModified) { }

    /// <summary>Finds the target when designers have not set one.</summary>
    protected virtual TComponent FindTarget() => SceneObject.Get<TComponent>();

    protected override void WhenEnabled()
    {
        Subscribe();
        if (GotMissingBindings)
            EngineLog.Warning($"[{GetType().Name}: {SceneObject.ObjectName}] got missing bindings.", this);
        else
            TryRender(false);
    }

    protected override void WhenDisabled() => Unsubscribe();

    protected void Unsubscribe()
    {
        foreach (var value in GetDefinedValues())
        {
            value.OnValueChanged -= OnValueChanged;
            value.Release();
        }
    }

    /// <summary>Catches exceptions from rendering, so that they never reach the code that changed the value.</summary>
    protected void TryRender(bool isModified)
    {
        if (target == null)
            return;
        try
        {
            Render(isModified);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, SceneObject);
        }
    }

    EngineObject IBinder.Target => target;

    IEnumerable<IBoundValue> IBinder.GetDefinedValues() => GetDefinedValues();

    void ITemplateLoaded.TemplateLoaded()
    {
        if (target == null)
            target = FindTarget();
    }

    bool GotMissingBindings
    {
        get
        {
            foreach (var value in GetDefinedValues())
                if (!value.IsBound && value.RequireBinding)
                    return true;
            return false;
        }
    }

    protected void Subscribe()
    {
        foreach (var value in GetDefinedValues())
            value.OnValueChanged += OnValueChanged;
    }

    void OnValueChanged() => TryRender(true);
}
