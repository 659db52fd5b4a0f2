/*
 * Makes one copy of Prefab, from the pool or by cloning, as soon as the component is enabled or
 * SpawnDelay seconds later. The instance field holds that copy and keeps Spawn from making a
 * second one while it exists. A cloned copy therefore stays through hiding and showing, whereas a
 * pooled one is given back in WhenDisabled and a copy is taken again at the next enabling.
 */
namespace Vantor.SDK;

/// <summary>Puts a copy of a template on its object when that is shown.</summary>
public class PrefabSpawner : SceneComponent
{
    const string PoolName = "PrefabSpawner";

    public SceneObject Prefab;

    [Description("where the copy stands, as seen from here")]
    public Vector3 Position;

    public bool KeepPrefabRotation = true;

    [Description("moves the copy there without changing its place")]
    public Transform ReparentTo;

    [Description("lets the moved copy still follow this object")]
    public bool AttachToOriginalPosition;

    [Description("takes the copy from a pool that all spawners share, and gives it back when hidden")]
    public bool DespawnOnDisable;

    [Description("in seconds")] public float SpawnDelay;
    public bool PopAnimation;

    SceneObject instance;

    public void Spawn()
    {
        if (instance != null || Prefab == null)
            return;
        if (DespawnOnDisable)
        {
            var pool = Pools.Find(PoolName);
            if (pool == null)
                pool = Pools.Create(PoolName, true);
            instance = pool.Spawn(Prefab);
        }
        else
            instance = Prefab.Clone(null, active: false);

        var place = instance.Transform;
        // The copy is first set up under this object, so that position, rotation and scale count
        // from here. The later move to ReparentTo then keeps the place that results.
        place.SetParent(Transform, false);
        place.LocalPosition = Position;
        place.LocalScale = Vector3.One;
        place.LocalRotation = KeepPrefabRotation ? Prefab.Transform.LocalRotation : Quaternion.Identity;
        if (ReparentTo != null && ReparentTo != Transform)
        {
            place.SetParent(ReparentTo, true);
            if (AttachToOriginalPosition)
                StartCoroutine(UpdatePosition(instance));
        }
        if (PopAnimation)
            PopOnEnable.DoScaling(place);
        // Activated last, so that a clone, which is made inactive, is not enabled before it stands
        // in its place.
        instance.SetActive(true);
    }

    protected override void WhenEnabled()
    {
        if (SpawnDelay > 0)
            StartCoroutine(SpawnLater());
        else
            Spawn();
    }

    protected override void WhenDisabled()
    {
        // Ends a pending SpawnLater, so that hiding during the delay spawns nothing, and stops
        // UpdatePosition from moving a copy that has gone back to the pool.
        StopAllCoroutines();
        if (!DespawnOnDisable || instance == null || Pools.Find(PoolName) is not { } pool)
            return;
        pool.Despawn(instance);
        instance = null;
    }

    IEnumerator SpawnLater()
    {
        yield return Yield.Seconds(SpawnDelay);
        Spawn();
    }

    IEnumerator UpdatePosition(SceneObject _object)
    {
        while (_object != null)
        {
            yield return Yield.FrameEnd;
            if (_object != null)
                _object.Transform.Position = Transform.ToWorld(Position);
        }
    }
}
