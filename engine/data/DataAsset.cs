namespace Vantor.Engine;

/// <summary>An asset that holds designer data. All references share one instance, which is read-only by convention.</summary>
[AssetHome("settings")]
public abstract class DataAsset : EngineObject
{
    bool wasCreated;

    /// <summary>Called once, after its fields are set.</summary>
    protected virtual void WhenCreated() { }

    /// <summary>Called right after it was created.</summary>
    protected virtual void WhenEnabled() { }

    /// <summary>Called right before it is destroyed.</summary>
    protected virtual void WhenDisabled() { }

    /// <summary>Called last, when it is destroyed.</summary>
    protected virtual void WhenDestroyed() { }

    internal void RunCreated()
    {
        if (wasCreated || !IsAlive(this))
            return;
        wasCreated = true;
        Run(WhenCreated);
        if (IsAlive(this))
            Run(WhenEnabled);
    }

    internal override void TearDown()
    {
        if (wasCreated)
        {
            Run(WhenDisabled);
            Run(WhenDestroyed);
        }
        AssetStore.Forget(this);
    }

    internal override EngineObject MakeClone()
    {
        var copy = (DataAsset)StoredType.Of(GetType()).New();
        copy.ObjectName = ObjectName;
        var pass = CopyPass.Begin();
        pass.Add(this, copy);
        pass.CopyFields(this, copy);
        pass.End();
        copy.RunCreated();
        return copy;
    }

    void Run(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, this);
        }
    }
}
