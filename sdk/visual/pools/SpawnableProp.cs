namespace Vantor.SDK;

/// <summary>Base class of pooled objects that return themselves to the pool.</summary>
public abstract class SpawnableProp : SceneComponent, IPooled
{
    public delegate void EventHandler();

    protected ObjectPool pool;
    protected Transform transform;
    protected SceneObject gameObject;

    /// <summary>Called once, the next time that it returns to its pool.</summary>
    public EventHandler onDespawn;

    protected override void WhenCreated() => (transform, gameObject) = (Transform, SceneObject);

    public virtual void OnSpawned(ObjectPool pool) => this.pool = pool;

    public virtual void OnDespawned() { }

    public virtual void Despawn()
    {
        var call = onDespawn;
        onDespawn = null;
        call?.Invoke();
        if (pool != null)
            pool.Despawn(SceneObject, 0, pool.Transform);
    }

    /// <summary>Returns the object to the pool when <see cref="DurationRoutine"/> has ended. Derived classes start it.</summary>
    protected virtual IEnumerator ExpireRoutine()
    {
        yield return DurationRoutine();
        Despawn();
    }

    protected virtual IEnumerator DurationRoutine()
    {
        yield return null;
    }
}
