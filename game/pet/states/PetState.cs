namespace Vantor.Game;

/// <summary>One activity in the round of a pet. When it is finished, it asks its owner for the next state.</summary>
public abstract class PetState : ISerializable<JsonObject>
{
    [Stored, Description("saved games and the routes of UIPetRouter know it by this; left out, its class without \"State\"")]
    string name = "";

    protected PetState() { }

    protected PetState(EntityPet owner) => Owner = owner;

    public string Name => string.IsNullOrEmpty(name) ? name = Type.Name.Replace("State", "") : name;
    public Type Type => GetType();
    public EntityPet Owner { get; set; }
    public bool IsActive => Owner != null && Owner.ActiveState == this;

    /// <summary>It has done its work, and the next state follows in the next frame. A game that is saved now goes on with that one.</summary>
    public bool IsFinished { get; private set; }

    public abstract JsonObject Serialize();

    /// <summary>Runs after <see cref="Activate"/>, and overwrites what that has prepared.</summary>
    public abstract void Deserialize(JsonObject _data);

    public abstract void Activate();
    public abstract void Deactivate();

    /// <summary>Runs the action when the clock reaches a time, also while a window is open. It replaces the state's earlier call.</summary>
    protected void WakeAt(long time, Action action)
    {
        Delay.RemoveQueue(this);
        Delay.CallInQueueLate(action, this, time, []);
    }

    /// <summary>Goes on in the next frame, unless the state has been left by then.</summary>
    protected void FinishNextFrame()
    {
        IsFinished = true;
        Delay.Call(() =>
        {
            IsFinished = false;
            if (IsActive)
                Owner.NextState();
        });
    }
}
