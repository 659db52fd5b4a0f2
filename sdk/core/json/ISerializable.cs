namespace Vantor.SDK;

/// <summary>
/// An object that saves its state between runs. Each class writes its own short keys, omits values that equal their defaults,
/// and reads with the same defaults. A derived class adds its keys to the document of its base class.
/// </summary>
public interface ISerializable<T>
{
    /// <summary>The state, or null when there is nothing worth keeping.</summary>
    T Serialize();

    /// <summary>Restores the state; the document may be null or lack any key.</summary>
    void Deserialize(T _data);
}
