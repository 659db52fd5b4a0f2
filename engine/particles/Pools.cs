namespace Vantor.Engine;

/// <summary>The pools of all scenes, by name.</summary>
public static class Pools
{
    static readonly Dictionary<string, ObjectPool> byName = [];

    /// <summary>Returns the pool of that name, even on an inactive object, or null.</summary>
    public static ObjectPool? Find(string name)
    {
        if (byName.TryGetValue(name, out var known) && known != null && known.PoolName == name)
            return known;
        byName.Remove(name);
        foreach (var pool in SceneObject.All<ObjectPool>(hidden: true))
            if (pool.PoolName == name)
                return byName[name] = pool;
        return null;
    }

    /// <summary>Saves the first <see cref="Find"/> of a pool from searching all objects.</summary>
    internal static void Remember(ObjectPool pool)
    {
        if (byName.GetValueOrDefault(pool.PoolName) == null)
            byName[pool.PoolName] = pool;
    }

    /// <summary>Makes a pool on an object of its own.</summary>
    /// <param name="reparent">Whether returned objects move below the pool or stay where they are.</param>
    public static ObjectPool Create(string name, bool reparent)
    {
        var pool = new SceneObject(name).Add<ObjectPool>();
        pool.Reparent = reparent;
        return byName[name] = pool;
    }
}
