namespace Vantor.Engine;

/// <summary>For components that want to know when a pool hands their object out and takes it back.</summary>
public interface IPooled
{
    /// <summary>The object is in its place and active.</summary>
    void OnSpawned(ObjectPool pool);

    /// <summary>The object is still active; whatever must be clean next time is cleaned here.</summary>
    void OnDespawned();
}
