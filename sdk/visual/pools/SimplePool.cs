namespace Vantor.SDK;

/// <summary>A pool of copies of one template, which is often a hidden child.</summary>
public class SimplePool : SceneComponent
{
    [Stored] SceneObject _prefab;

    readonly Stack<SceneObject> _despawnPool = [];
    readonly HashSet<SceneObject> _setActiveObjects = [];

    public T Spawn<T>(Transform parent) where T : class => Spawn(parent).Get<T>();

    public SceneObject Spawn(Transform parent)
    {
        SceneObject spawned = null;
        // Objects that were destroyed in the meantime are skipped.
        while (spawned == null && _despawnPool.TryPop(out spawned))
            if (spawned != null)
                spawned.Transform.SetParent(parent, true);
        if (spawned == null)
            spawned = _prefab.Clone(parent);
        spawned.SetActive(true);
        _setActiveObjects.Add(spawned);
        return spawned;
    }

    public void DeSpawn(SceneComponent component) => DeSpawn(component.SceneObject);

    /// <summary>Returns an object to the pool. An object that this pool did not spawn is ignored.</summary>
    public void DeSpawn(SceneObject instance)
    {
        if (_setActiveObjects.Remove(instance))
            Keep(instance);
    }

    public void DeSpawnAll()
    {
        foreach (var instance in _setActiveObjects)
            Keep(instance);
        _setActiveObjects.Clear();
    }

    protected override void WhenCreated()
    {
        if (_prefab.ActiveInTree)
            _prefab.SetActive(false);
    }

    void Keep(SceneObject instance)
    {
        if (instance == null)
            return;
        instance.SetActive(false);
        instance.Transform.SetParent(Transform, true);
        _despawnPool.Push(instance);
    }
}
