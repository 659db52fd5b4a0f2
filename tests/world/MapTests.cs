namespace Cloverfold.Tests;

public class MapTests
{
    [PlayTest(WithGameContent = true)]
    public void Taps_reach_what_the_player_sees()
    {
        World.Open();
        var tower = World.Put(0.5f, 0.5f, new(1, 3, 1));
        var hut = World.Put(3.5f, 1.5f, new(1, 1, 1));
        // From its foot to its top.
        for (var height = 0f; height < 3; height += 0.23f)
        {
            var seen = World.OnScreen(new(0.5f, height, 0.5f));
            foreach (var aside in new[] { -40, 0, 40 })
            {
                var before = tower.Taps;
                Play.Tap(seen + new Vector2(aside, 0));
                Play.Wait(0.5f);
                Assert.True(tower.Taps > before, $"{height} {aside}");
            }
        }
        Play.Tap(World.OnScreen(new(0.5f, 3.6f, 0.5f)));
        Play.Wait(0.5f);
        var taps = tower.Taps;
        Play.Tap(World.OnScreen(new(3.4f, 0, 1.4f)));
        Assert.Equal(taps, tower.Taps);
        Assert.Same(hut, Map.CurrentSelected);
    }

    [PlayTest(WithGameContent = true)]
    public void Slow_taps_step_through_a_stack()
    {
        World.Open();
        var front = World.Put(0.5f, 0.5f, new(1, 3, 1));
        var back = World.Put(1.5f, 1.5f, new(1, 3, 1));
        var both = World.OnScreen(new(1.5f, 0.6f, 1.5f));
        var picked = new List<IMapObject>();
        Map.OnObjectClick += picked.Add;
        for (var i = 0; i < 4; i++)
        {
            Play.Tap(both);
            Play.Wait(0.6f);
        }
        Assert.Equal([front, back, front, back], picked);
    }

    [PlayTest(WithGameContent = true)]
    public void A_held_object_is_lifted_follows_and_rests_only_where_it_may()
    {
        World.Open();
        var thing = World.Put(0.5f, 0.5f, new(1, 1, 1));
        var other = World.Put(4.5f, 0.5f, new(3, 1, 3));
        var places = new List<(Vector3 At, bool IsAllowed)>();
        Map.OnDragCellProgress += (dragged, nodes, isAllowed) => places.Add((dragged.transform.Position, isAllowed));

        Play.Press(World.OnScreen(new(0.5f, 0.2f, 0.5f)));
        Play.Wait(1);
        Assert.Same(thing, Map.DraggedObject);
        for (var i = 0; i < 60; i++)
            Play.MoveTo(World.OnScreen(new(i * 0.06f, 0, 0)));
        Assert.Equal(Vector3.Zero, World.Middle);
        Assert.Contains(places, place => place.IsAllowed);
        Assert.False(places[^1].IsAllowed);
        Play.Release();
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);
        Assert.True(Map.Instance[thing.Position].IsFree(thing));
        Assert.Equal(new Vector3(4.5f, 0, 0.5f), other.Position);
        Assert.True(Vector3.Distance(thing.Position, places[^1].At) < 4);

        // Destroyed in the player's hand: the map goes on.
        Play.Press(World.OnScreen(thing.Position + new Vector3(0, 0.2f, 0)));
        Play.Wait(1);
        Assert.Same(thing, Map.DraggedObject);
        EngineObject.DestroyNow(thing.SceneObject);
        Play.Release();
        Play.Tap(World.OnScreen(other.Position));
        Assert.Same(other, Map.CurrentSelected);
    }
}
