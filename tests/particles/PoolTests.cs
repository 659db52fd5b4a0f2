namespace Cloverfold.Tests;

public class PoolTests
{
    [PlayTest]
    public void An_object_comes_back_as_its_template_made_it_created_once_and_enabled_twice()
    {
        var template = new SceneObject("Spark");
        template.SetActive(false);
        template.Add<Counter>();
        template.Transform.LocalScale = new Vector3(2);
        var pool = Pools.Create("sparks", true);

        var first = pool.Spawn(template, new Vector3(1, 2, 3));
        Assert.Equal((new Vector3(1, 2, 3), true), (first.Transform.Position, first.ActiveInTree));
        first.Transform.LocalScale = new Vector3(9);
        pool.Despawn(first);
        pool.Despawn(first);
        pool.Despawn(template);
        var second = Pools.Find("sparks").Spawn("Spark");
        Assert.Same(first, second);
        Assert.Equal(new Vector3(2), second.Transform.LocalScale);
        Assert.Equal("created enabled spawned despawned enabled spawned", string.Join(' ', Counter.Log));
        Assert.NotSame(second, pool.Spawn("Spark"));
    }

    [PlayTest]
    public void A_late_return_is_dropped_when_the_object_went_earlier_and_destroyed_ones_are_not_handed_out()
    {
        var template = new SceneObject("Spark");
        var pool = Pools.Create("sparks", true);
        var first = pool.Spawn(template);
        pool.Despawn(first, 1);
        Play.Wait(0.5f);
        pool.Despawn(first);
        Assert.Same(first, pool.Spawn(template));
        Play.Wait(1);
        Assert.True(pool.IsSpawned(first));
        pool.Despawn(first);
        EngineObject.DestroyNow(first);
        Assert.True(pool.Spawn(template) != null);
        Assert.Null(pool.Spawn("Nobody"));
    }

    sealed class Counter : SceneComponent, IPooled
    {
        public static readonly List<string> Log = [];
        protected override void WhenCreated() => Log.Add("created");
        protected override void WhenEnabled() => Log.Add("enabled");
        public void OnSpawned(ObjectPool pool) => Log.Add("spawned");
        public void OnDespawned() => Log.Add("despawned");
    }
}
