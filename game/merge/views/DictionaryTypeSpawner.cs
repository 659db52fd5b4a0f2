namespace Vantor.Game;

/// <summary>Hands out views from one pool for each class of object.</summary>
public class DictionaryTypeSpawner : SceneComponent
{
    [Stored] List<PoolSetting> _elementSetting = [];

    /// <summary>Returns null when there is no pool for the object's exact class.</summary>
    public T Spawn<T>(object state, Transform parent) where T : class => PoolOf(state) is var pool && pool != null ? pool.Spawn<T>(parent) : null;

    public void DeSpawn(object state, SceneComponent view)
    {
        if (PoolOf(state) is var pool && pool != null)
            pool.DeSpawn(view);
    }

    public void DeSpawnAll() => _elementSetting.ForEach(static setting => setting.Pool.DeSpawnAll());

    SimplePool PoolOf(object state) => _elementSetting.Find(setting => setting.StateType.Type == state.GetType())?.Pool;

    public class PoolSetting
    {
        public TypeSerialized StateType = new();
        public SimplePool Pool;
    }
}
