namespace Vantor.SDK;

/// <summary>The animated look of a <see cref="Unit"/>.</summary>
public interface IUnitAppearance
{
    /// <summary>The hash of the name of the present state.</summary>
    int ActiveState { get; }

    /// <summary>The seconds of one cycle of the present state.</summary>
    float CurrentAnimationTime
    {
        get
        {
            GetStateInfo(out _, out _, out var length);
            return length;
        }
    }

    float CurrentAnimationTimeLeft
    {
        get
        {
            GetStateInfo(out _, out var time, out var length);
            return length == 0 ? 0 : length - time % length;
        }
    }

    /// <summary>True for a mirrored look, which faces right.</summary>
    bool Reverted { get; set; }

    Vector3 Forward { get; }
    bool IsMoving { get; }

    void OnAssigned(Unit unit) { }
    void OnUnassigned(Unit unit) { }

    /// <summary>The unit has replaced this appearance with another.</summary>
    void OnSwapped(IUnitAppearance replacement) { }

    /// <summary>Plays a state. One that is playing already starts again only when forced.</summary>
    void TriggerState(int hash, bool isForced);

    void TriggerState(string name, bool isForced) => TriggerState(Maths.Hash(name), isForced);

    /// <summary>The time and the length are in seconds.</summary>
    void GetStateInfo(out int hash, out float time, out float length);

    void TurnToward(Vector3 position);

    /// <summary>Called in every frame of a walk. A speed of 1 is the unit's usual one.</summary>
    void OnMove(Vector3 position, float speed);

    void OnStop();
}
