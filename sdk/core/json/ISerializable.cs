namespace Vantor.SDK;

/// <summary>
/// What keeps state from one run to the next. Each class writes its own short keys, leaves out what equals its default,
/// and reads with the same defaults; a derived class adds its keys to the document of its base.
/// </summary>
public interface ISerializable<T>
{
    /// <summary>The state, or null when there is nothing worth keeping.</summary>
    T Serialize();

    /// <summary>Restores the state; the document may be null or lack any key.</summary>
    void Deserialize(T _data);
}
