/*
 * Spawns effects from the object pool beside it and schedules their return. EveryFrame turns a tap
 * into a puff on the ground, unless the tap hits something that the pointer hub knows.
 */
namespace Vantor.Samples;

/// <summary>Plays effects from its pool: dust where the meadow is tapped, and confetti.</summary>
public sealed class PuffSample : SceneComponent
{
    public void Party() => Play("Confetti", Vector3.Zero);

    protected override void EveryFrame()
    {
        if (!Pointer.WentDown || Camera.Main == null)
            return;
        var hub = PointerHub.Current;
        var hits = new List<PointerHit>();
        if (hub != null)
            hub.RaycastAll(new PointerEvent(Pointer.Position), hits);
        if (hits.Count > 0)
            return;
        var ray = Camera.Main.ScreenRay(Pointer.Position);
        // Finds where the ray meets height 0. From height 10 with a downward slope of -0.5, it
        // goes 20 lengths along the ray.
        Play("Puff", ray.Origin - ray.Direction * (ray.Origin.Y / ray.Direction.Y));
    }

    void Play(string effect, Vector3 place)
    {
        var pool = SceneObject.Get<ObjectPool>();
        pool.Despawn(pool.Spawn(effect, place), 4);
    }
}
