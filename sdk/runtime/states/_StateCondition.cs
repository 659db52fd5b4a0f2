namespace Vantor.SDK.States;

/// <summary>The base of route conditions. They are active between Init and DeInit.</summary>
public abstract class _StateCondition
{
    protected State ownerState { get; private set; }

    /// <summary>The owner of the machine.</summary>
    protected IUseSM owner => ownerState.Machine.Owner;

    public abstract bool Check();

    public virtual void Init(State _owner) => ownerState = _owner;
    public virtual void DeInit() { }

    /// <summary>Returns one line of debugging information.</summary>
    public abstract string GetInfo();

    public virtual JsonObject Serialize() => [];
    public virtual void Deserialize(JsonObject _data) { }

    /// <summary>Returns the owner as a T. Logs an error and returns null if it is not one.</summary>
    protected T OwnerAs<T>() where T : class, IUseSM
    {
        if (owner is T fitting)
            return fitting;
        EngineLog.Error("[StateCondition.Tap] Не корректный владелец машины состояний. Ожидается ICounter");
        return null;
    }

    protected void CheckState()
    {
        if (Check())
            ownerState.Check();
    }
}
