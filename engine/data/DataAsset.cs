namespace Vantor.Engine;

/// <summary>An asset that holds designer data: read-only by convention, one object for all that refer to it.</summary>
[AssetHome("settings")]
public abstract class DataAsset : EngineObject
{
    bool wasCreated;

    /// <summary>Once, when its fields are in place.</summary>
    protected virtual void WhenCreated() { }

    /// <summary>Right after it was created.</summary>
    protected virtual void WhenEnabled() { }

    /// <summary>Right before it is destroyed.</summary>
    protected virtual void WhenDisabled() { }

    /// <summary>Last of all.</summary>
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
