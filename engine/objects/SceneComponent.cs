namespace Vantor.Engine;

/// <summary>A part of a scene object: override the callbacks it needs. Only the engine calls them.</summary>
public abstract class SceneComponent : EngineObject
{
    enum Creation : byte { Due, Running, Done, Undone }

    SceneObject? owner;
    bool enabled = true;
    Creation creation;

    protected SceneComponent()
    {
        Class = ComponentClass.Of(GetType());
        HasStarted = !Class.Has(Callbacks.WhenStarted);
    }

    internal ComponentClass Class { get; }

    /// <summary>WhenEnabled has run and WhenDisabled has not.</summary>
    internal bool IsOn { get; private set; }

    /// <summary>When it was last switched on, as counted by <see cref="FrameWalk"/>.</summary>
    internal long OnSince { get; private set; }

    /// <summary>True once WhenStarted has run, or if its class has none. Frame callbacks may then be called.</summary>
    internal bool HasStarted { get; private set; }
    internal int RunningRoutines;
    internal byte FrameLists;
    internal int GatherIndex;
    internal SceneComponent? CloneTarget;

    /// <summary>The object this component belongs to; stays readable after its destruction.</summary>
    public SceneObject SceneObject => owner!;

    /// <summary>The transform of the component's object.</summary>
    public Transform Transform => owner!.Transform;

    public sealed override string ObjectName
    {
        get => (object?)owner is null ? "" : owner.ObjectName;
        set => owner!.ObjectName = value;
    }

    /// <summary>Whether the component itself is enabled, regardless of whether its object is active.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            if (creation != Creation.Done)
                return;
            if (!value)
                SwitchOff();
            else if (MayRun)
                SwitchOn();
        }
    }

    /// <summary>Enabled, on an active object, and not destroyed.</summary>
    public bool IsActiveAndEnabled => enabled && Life < Lifetime.Ending && owner!.ActiveInTree;

    /// <summary>Called once, when its object first becomes active, even if the component is disabled.</summary>
    protected virtual void WhenCreated() { }
    /// <summary>Called whenever it becomes active and enabled.</summary>
    protected virtual void WhenEnabled() { }
    /// <summary>Called once, before its first frame or fixed step.</summary>
    protected virtual void WhenStarted() { }
    /// <summary>Called in every frame.</summary>
    protected virtual void EveryFrame() { }
    /// <summary>Called in every frame, after all components, coroutines and animations.</summary>
    protected virtual void AfterFrame() { }
    /// <summary>Called in every fixed step.</summary>
    protected virtual void EveryStep() { }
    /// <summary>Called whenever it stops being active and enabled.</summary>
    protected virtual void WhenDisabled() { }
    /// <summary>Called once before it is destroyed, if it was created.</summary>
    protected virtual void WhenDestroyed() { }
    /// <summary>Called when the game is suspended (true) or resumed (false).</summary>
    protected virtual void WhenPaused(bool paused) { }
    /// <summary>Called when the game quits, before anything is destroyed.</summary>
    protected virtual void WhenQuitting() { }
    /// <summary>Called when its own rectangle has changed size.</summary>
    protected virtual void WhenResized() { }
    /// <summary>Called when its object, or an ancestor, was moved to another parent.</summary>
    protected virtual void WhenParentChanged() { }
    /// <summary>Called when a direct child was added, removed or reordered.</summary>
    protected virtual void WhenChildrenChanged() { }
    /// <summary>Called when its object's picture is no longer visible to any camera.</summary>
    protected virtual void WhenUnseen() { }

    /// <summary>Runs the coroutine to its first yield and resumes it in later frames. Returns null if the object is inactive.</summary>
    public Coroutine? StartCoroutine(IEnumerator routine, string? name = null) => CoroutineRunner.Start(this, routine, name);

    /// <summary>Ends a routine; one that runs right now still finishes its current step.</summary>
    public void StopCoroutine(Coroutine? routine) => CoroutineRunner.Stop(routine);

    /// <summary>Ends all routines that this component started under a name.</summary>
    public void StopCoroutine(string name) => CoroutineRunner.Stop(this, name);

    /// <summary>Ends all routines that this component started.</summary>
    public void StopAllCoroutines() => CoroutineRunner.Stop(this);

    /// <summary>True if it is active and not about to be destroyed. It is tested before the component is created, enabled or started.</summary>
    bool MayRun => owner!.ActiveInTree && Life == Lifetime.Alive && !owner.IsDoomed;

    internal void BelongTo(SceneObject sceneObject) => owner = sceneObject;

    internal void CopyEnabled(SceneComponent source) => enabled = source.enabled;

    /// <summary>Called when its object becomes active. Creates the component if necessary, and then enables it.</summary>
    internal void Wake()
    {
        if (creation is Creation.Running or Creation.Undone || !MayRun)
            return;
        if (creation == Creation.Due)
        {
            creation = Creation.Running;
            try { WhenCreated(); }
            catch (Exception e) { EngineLog.Exception(e, this); }
            if (creation == Creation.Running)
                creation = Creation.Done;
        }
        if (enabled && MayRun)
            SwitchOn();
    }

    void SwitchOn()
    {
        if (IsOn)
            return;
        IsOn = true;
        OnSince = FrameWalk.Next();
        FrameWalk.Add(this);
        try { WhenEnabled(); }
        catch (Exception e) { EngineLog.Exception(e, this); }
    }

    internal void SwitchOff()
    {
        if (!IsOn)
            return;
        IsOn = false;
        try { WhenDisabled(); }
        catch (Exception e) { EngineLog.Exception(e, this); }
    }

    /// <summary>Its last callback has run.</summary>
    internal bool IsUndone => creation == Creation.Undone;

    internal void RunDestroyed()
    {
        if (creation is Creation.Due or Creation.Undone)
            return;
        creation = Creation.Undone;
        try { WhenDestroyed(); }
        catch (Exception e) { EngineLog.Exception(e, this); }
    }

    internal void RunStarted()
    {
        if (HasStarted || !IsOn || !MayRun)
            return;
        HasStarted = true;
        WhenStarted();
    }

    internal void RunEveryFrame() => EveryFrame();
    internal void RunAfterFrame() => AfterFrame();
    internal void RunEveryStep() => EveryStep();

    /// <summary>Invokes a callback on the component if it has been created.</summary>
    internal void Notify(Callbacks what, bool paused = false)
    {
        if (creation is Creation.Due or Creation.Undone || !Class.Has(what) || Life >= Lifetime.Ending)
            return;
        try
        {
            switch (what)
            {
                case Callbacks.WhenPaused: WhenPaused(paused); break;
                case Callbacks.WhenQuitting: WhenQuitting(); break;
                case Callbacks.WhenResized: WhenResized(); break;
                case Callbacks.WhenParentChanged: WhenParentChanged(); break;
                case Callbacks.WhenChildrenChanged: WhenChildrenChanged(); break;
                case Callbacks.WhenUnseen: WhenUnseen(); break;
            }
        }
        catch (Exception e) { EngineLog.Exception(e, this); }
    }

    internal override void TearDown()
    {
        SwitchOff();
        CoroutineRunner.Stop(this);
        RunDestroyed();
        owner!.Drop(this);
    }

    internal override EngineObject MakeClone()
    {
        int index = owner!.IndexOf(this);
        var copy = TreeCopy.Make(owner);
        var twin = copy.At(index);
        copy.Place(null, false, null, null, null);
        return twin;
    }
}
