namespace Vantor.Engine;

/// <summary>For components that want to know when a pool hands their object out and takes it back.</summary>
public interface IPooled
{
    /// <summary>Called after the object was placed and activated.</summary>
    void OnSpawned(ObjectPool pool);

    /// <summary>Called while the object is still active. Reset its state for the next use here.</summary>
    void OnDespawned();
}
