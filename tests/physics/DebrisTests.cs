/*
 * Pushes a tethered object and a distant free one, and expects only the first to move, and only
 * once its Tether is destroyed.
 */
namespace Cloverfold.Tests;

public class DebrisTests
{
    [PlayTest]
    public void Held_until_its_tether_is_destroyed_it_flies_away_from_the_push()
    {
        var balloon = new SceneObject("balloon", typeof(Tether), typeof(Debris));
        balloon.Transform.Position = new(1, 0, 0);
        var far = new SceneObject("far", typeof(Debris)).Get<Debris>();
        far.Transform.Position = new(9, 0, 0);
        balloon.Get<Debris>().Push(4, Vector3.Zero, 2, upward: 1);
        far.Push(4, Vector3.Zero, 2);
        Play.Wait(0.1f);
        Assert.Equal((new Vector3(1, 0, 0), 9f), (balloon.Transform.Position, far.Transform.Position.X));
        EngineObject.DestroyNow(balloon.Get<Tether>());
        Play.Wait(0.1f);
        // No second push is given: the one from before the release still carries the balloon away
        // from the origin.
        Assert.True(balloon.Transform.Position is { X: > 1.1f, Y: > 0.05f });
    }
}
