/*
 * Checks the map beneath the game: which object a tap or a hold picks, where things may stand, and
 * how cells, safety zones, paths and rectangles are worked out. The first tests act through Play
 * on things put into an open world and read tap counts, the selection or the dragged object. The
 * later ones call the map and its helpers directly with positions whose answers can be worked out
 * by hand. Things put into the world take up cells, so the order in which they are put and moved
 * is part of each setup.
 */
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
            // 40 pixels aside is still on the tower: seen across its corners it is 1.41 units
            // wide, about 48 pixels to each side.
            foreach (var aside in new[] { -40, 0, 40 })
            {
                // Counts are compared for each tap, so a single miss is reported with its height
                // and side.
                var before = tower.Taps;
                Play.Tap(seen + new Vector2(aside, 0));
                Play.Wait(0.5f);
                Assert.True(tower.Taps > before, $"{height} {aside}");
            }
        }
        Play.Tap(World.OnScreen(new(0.5f, 3.6f, 0.5f)));
        Play.Wait(0.5f);
        var taps = tower.Taps;
        // A point within the hut's own footprint, which spans 3 to 4 and 1 to 2. The tower must
        // gain nothing from it.
        Play.Tap(World.OnScreen(new(3.4f, 0, 1.4f)));
        Assert.Equal(taps, tower.Taps);
        Assert.Same(hut, Map.CurrentSelected);
    }

    [PlayTest(WithGameContent = true)]
    public void A_map_that_does_not_pick_what_is_seen_goes_by_cells_and_carries_things_above_the_pointer()
    {
        World.Open();
        var cottage = World.Put(0.5f, 0.5f, new(3, 3, 3));
        AssetStore.Load<SceneObject>("things/cottage").Transform.Find("Picture").SceneObject.Clone(cottage.Transform);
        // 1.7 aside is within the 2.12 units from the middle of a 3 by 3 footprint to its corner,
        // and 2.8 is below the height of 3, so the point is inside the box although the picture
        // leaves it empty.
        var grassAboveRoof = World.OnScreen(cottage.Position + GameCamera.Transform.Right * -1.7f + Vector3.UnitY * 2.8f);

        Play.Tap(grassAboveRoof);
        Assert.Equal((1, cottage.SceneObject), (cottage.Taps, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(grassAboveRoof))));

        Play.Wait(0.5f);
        var foot = World.OnScreen(cottage.Position);
        Play.Press(foot);
        Play.Wait(1.5f);
        Assert.Same(cottage, Map.DraggedObject);
        // Lifted without moving the pointer, it goes one cell back along both axes, from 0.5 to
        // 1.5, and so appears higher on the screen.
        Assert.Equal(new Vector3(1.5f, 0, 1.5f), cottage.Position);
        Play.Release();
    }

    [PlayTest(WithGameContent = true)]
    public void Slow_taps_step_through_a_stack()
    {
        World.Open();
        var front = World.Put(0.5f, 0.5f, new(1, 3, 1));
        var back = World.Put(1.5f, 1.5f, new(1, 3, 1));
        // A point on the rear tower that the front one covers, so both lie under the pointer.
        var both = World.OnScreen(new(1.5f, 0.6f, 1.5f));
        var picked = new List<IMapObject>();
        Map.OnObjectClick += picked.Add;
        for (var i = 0; i < 5; i++)
        {
            Play.Tap(both);
            // Long enough that each tap stands alone and is not swallowed as the second half of a
            // double tap.
            Play.Wait(0.6f);
        }
        // Elsewhere on the same object it is the one in front again.
        Play.Tap(World.OnScreen(new(1.5f, 0.1f, 1.5f)));
        // Five taps alternate and end on the front one. Going on in turn would give the back one
        // next, so the last entry shows that another spot starts afresh.
        Assert.Equal([front, back, front, back, front, front], picked);
    }

    [PlayTest(WithGameContent = true)]
    public void A_graph_goes_on_when_a_thing_of_its_owner_is_tapped()
    {
        World.Open();
        var runner = Written.Object("GraphRunner: { graph: { nodes: [ !OnMapObjectClick {}, !NoteAction { Text: tapped } ] } }");
        var (hut, strange) = (World.Put(0.5f, 0.5f, Vector3.One), World.Put(5.5f, 0.5f, Vector3.One));
        // Only the hut becomes a child of the runner; this is what makes it a thing of the graph's
        // owner.
        hut.Transform.Parent = runner.Transform;

        // The stranger goes first, while the graph is still waiting, so a reaction to it would
        // show in the notes.
        foreach (var thing in (World.Thing[])[strange, hut])
        {
            Play.Tap(World.OnScreen(thing.Position));
            Play.Wait(0.6f);
        }

        Assert.Equal("tapped", Written.Notes);
    }

    [PlayTest(WithGameContent = true)]
    public void A_double_tap_on_what_the_first_tap_takes_away_does_not_reach_what_lies_behind_it()
    {
        World.Open();
        var front = World.Put(0.5f, 0.5f, new(1, 1, 1));
        var point = World.OnScreen(front.Position);
        Play.Tap(point);
        EngineObject.Destroy(front.SceneObject);
        // Takes the same cell at once, so the second tap lands on an object that was not there for
        // the first.
        var behind = World.Put(0.5f, 0.5f, new(1, 1, 1));

        Play.Tap(point);
        // The new object is protected by time, not for good: after the pause below, the same point
        // reaches it.
        Assert.Equal(0, behind.Taps);

        Play.Wait(0.5f);
        Play.Tap(point);
        Assert.Equal(1, behind.Taps);
    }

    [PlayTest(WithGameContent = true)]
    public void An_object_is_tapped_however_slowly_until_it_is_lifted()
    {
        World.Open();
        var thing = World.Put(0.5f, 0.5f, new(1, 1, 1));
        // The first three holds count as taps; at 1.1 s the object is lifted instead, hence 3.
        foreach (var seconds in new[] { 0.1f, 0.5f, 0.9f, 1.1f })
        {
            Play.Press(World.OnScreen(new(0.5f, 0.2f, 0.5f)));
            Play.Wait(seconds);
            Play.Release();
            Play.Wait(0.7f);
        }
        Assert.Equal(3, thing.Taps);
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
        // Leads the pointer from 0 to 3.54 in small steps, onto the larger thing, which covers x
        // from 3 to 6.
        for (var i = 0; i < 60; i++)
            Play.MoveTo(World.OnScreen(new(i * 0.06f, 0, 0)));
        // While an object is carried, the same movement must not pan the view.
        Assert.Equal(Vector3.Zero, World.Middle);
        Assert.Contains(places, place => place.IsAllowed);
        // The last place overlaps the other thing, so it is reported as not allowed, though
        // earlier ones were.
        Assert.False(places[^1].IsAllowed);
        Play.Release();
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);
        // Released over a forbidden place, the object has to end on a free one near by, and the
        // other thing must not be pushed away.
        Assert.True(Map.Instance[thing.Position].IsFree(thing));
        Assert.Equal(new Vector3(4.5f, 0, 0.5f), other.Position);
        Assert.True(Vector3.Distance(thing.Position, places[^1].At) < 4);

        // The object is destroyed during the drag, and the map keeps working.
        Play.Press(World.OnScreen(thing.Position + new Vector3(0, 0.2f, 0)));
        Play.Wait(1);
        Assert.Same(thing, Map.DraggedObject);
        // Outside the window the pointer is at its edge.
        Play.MoveTo(new(-1, 360));
        Assert.InRange(World.OnScreen(thing.Position).X, -100, 200);
        // The pointer is still down here, so the map has to cope with a release whose object no
        // longer exists.
        EngineObject.DestroyNow(thing.SceneObject);
        Play.Release();
        Play.Tap(World.OnScreen(other.Position));
        Assert.Same(other, Map.CurrentSelected);
    }

    [PlayTest(WithGameContent = true)]
    public void Cells_are_where_saved_positions_expect_them()
    {
        World.Open();
        var map = Map.Instance;
        (float X, int Cell)[] columns = [(-24.5f, 0), (-24, 0), (-23.6f, 1), (-23, 2), (0.5f, 25), (24.5f, 49), (25.1f, 50)];
        foreach (var (x, cell) in columns)
            Assert.Equal(cell, map.World2Map(new Vector3(x, 0, 0)).X);
        Assert.Equal(new RectInt(1, 1, 1, 1), map.World2Map(new Bounds(new(-23.5f, 0, -23.5f), Vector3.One)));
        // A side of one cell is centred on a half. The far z is held at the first cell, -24.5.
        Assert.Equal(new Vector3(3.5f, 0, -24.5f), Map.SnapToNavGrid(new(3.2f, 0, -99), Vector3.One, false));
        // The flag swaps the sides, so x has 2 cells and is centred on a whole number, and z has
        // 3: the border at 25 less 1.5 is 23.5.
        Assert.Equal(new Vector3(2, 0, 23.5f), Map.SnapToNavGrid(new(2.5f, 0, 99), new(3, 1, 2), true));

        (Node.Tag Ground, Node.Tag Laid, Node.Tag Result)[] merges =
        [
            (Node.Tag.Road, Node.Tag.Path, Node.Tag.Sidewalk), (Node.Tag.Road, Node.Tag.Normal, Node.Tag.Road),
            (Node.Tag.Border, Node.Tag.Normal, Node.Tag.Normal), (Node.Tag.Blocked, Node.Tag.Border, Node.Tag.Blocked),
        ];
        // The order counts: the first tag is the ground and the second is what is laid on it.
        foreach (var (ground, laid, result) in merges)
            Assert.Equal(result, Node.TagsMerge(ground, laid));
        Assert.Equal("Road", Node.Tag.Road.ToString());
        // A number that stands for no listed tag counts as not walkable.
        Assert.True(MapSettings.IsWalkable(Node.Tag.Path) && !MapSettings.IsWalkable(Node.Tag.Border) && !MapSettings.IsWalkable(77));
    }

    [PlayTest(WithGameContent = true)]
    public void New_things_find_a_free_place_within_the_map()
    {
        World.Open();
        World.Put(0.5f, 0.5f, new(3, 1, 3));
        var mover = World.Put(10.5f, 10.5f, new(1, 1, 1));
        var place = Vector3.Zero;
        // The 3 by 3 thing covers -1 to 2. One cell from its middle is still inside it; two cells
        // away, -1.5 is the first free centre.
        Assert.False(Map.FindFreeSpace(mover, new(0.5f, 0, 0.5f), ref place, 1));
        Assert.True(Map.FindFreeSpace(mover, new(0.5f, 0, 0.5f), ref place, 2));
        Assert.Equal(new Vector3(-1.5f, 0, 0.5f), place);
        // A place that is partly outside the map is not accepted.
        World.Put(-24, -24, new(2, 1, 2));
        var wide = World.Put(5, 5, new(2, 1, 2));
        // The wished place is the taken corner, where much of the surroundings lies beyond the
        // border.
        Assert.True(Map.FindFreeSpace(wide, new(-24, 0, -24), ref place, 2));
        Assert.True(Map.IsWithinMapBorders(place, new(2, 1, 2), false));
    }

    [PlayTest(WithGameContent = true)]
    public void Open_ground_a_little_farther_is_better_than_a_gap_between_two_things()
    {
        World.Open();
        World.Put(-2, 0, new(2, 0.5f, 2));
        World.Put(2, 0, new(2, 0.5f, 2));
        var bed = World.Put(-8, 8, new(2, 0.5f, 2));
        var place = Vector3.Zero;

        // Both functions answer alike for each place, so only distance and surroundings decide.
        Assert.True(Map.FindOpenGround(bed, Vector3.Zero, ref place, static _ => 0, static _ => false));

        // The gap from -1 to 1 would hold the bed exactly at the wished point. Two cells along z
        // it is clear of both neighbours, and either direction is equally good.
        Assert.Equal((0, 2), (place.X, MathF.Abs(place.Z)));
    }

    [PlayTest(WithGameContent = true)]
    public void Where_every_place_hides_something_a_house_is_offered_the_one_that_hides_a_corner()
    {
        World.Open();
        AssetStore.Load<SceneObject>("things/bakery").Transform.Find("Picture").SceneObject.Clone(World.Put(0.5f, 0.5f, new(3, 3, 3)).Transform);
        var house = World.Put(-16.5f, -16.5f, new(3, 3, 3));
        Vector3 before = new(-2.5f, 0, -2.5f), aside = new(-4.5f, 0, -1.5f), place = default;
        // Narrows the search to the cells of two places. Their 3 by 3 boxes share only 1 by 2
        // cells, so no third place for the house fits into them.
        Map.IsNodeAvailable += IsInEither;

        var isOpen = Map.FindOpenGround(house, before, ref place, static _ => 0, static _ => false);
        // The event belongs to the map as a whole, so a handler left on it would narrow later
        // searches too.
        Map.IsNodeAvailable -= IsInEither;

        // The wished place itself is free and nearest, but the one aside wins because it hides
        // less of the bakery.
        Assert.Equal((true, aside), (isOpen, place));

        bool IsInEither(IMapObject thing, Node node) =>
            Array.Exists([before, aside], middle => Map.GetBoundingBox(house, middle).Contains(node.WorldPosition));
    }

    [PlayTest(WithGameContent = true)]
    public void Safety_zones_keep_their_like_one_cell_apart_and_move_along()
    {
        World.Open();
        var hive = World.Put(0.5f, 0.5f, new(2, 1, 3));
        // An even side needs a whole number as its centre, so the hive is moved onto the grid
        // before its cells are counted.
        Map.SnapToNavGrid(hive);
        hive.UseSafety = true;
        // UseSafety is set first, because putting the hive on the map is what lays its zone.
        Map.Instance.ObjectPut(hive);
        // One cell around a 2 by 3 footprint: 4 * 5 - 2 * 3 = 14, corners included.
        Assert.Equal(14, SafetyZones.GetSafetyNodes(hive).Count);
        var other = World.Put(9.5f, 9.5f, new(1, 1, 1));
        // Half the hive's width plus half a cell, so the place touches the hive. It is fixed here
        // and does not follow the hive later.
        var beside = hive.Position + new Vector3(1.5f, 0, 0);
        Assert.True(Map.CheckFreeSpace(other, beside));
        other.UseSafety = true;
        // The zone only keeps out things that use safety themselves; the same place was free a
        // moment ago.
        Assert.False(Map.CheckFreeSpace(other, beside));
        hive.Transform.Position += new Vector3(-5, 0, 0);
        Map.Instance.ObjectPut(hive);
        Assert.True(Map.CheckFreeSpace(other, beside));
        // Still 14 and not 28: the old zone was lifted when the new one was laid.
        Assert.Equal(14, SafetyZones.GetSafetyNodes(hive).Count);
    }

    [PlayTest(WithGameContent = true)]
    public void Ways_lead_around_obstacles_and_costs()
    {
        World.Open();
        var map = Map.Instance;
        // Writes each node as two digits, which is only unambiguous for coordinates from 0 to 9.
        string Way(Node[] way) => string.Join(" ", Array.ConvertAll(way, node => $"{node.Position.X}{node.Position.Y}"));
        Assert.Equal("00 10 20", Way(AstarPathFinder.Calculate(map[0, 0], map[2, 0], [])));
        // The blocked cell is listed twice, which must do no harm. The way round uses no diagonal
        // steps.
        Assert.Equal("00 01 11 21 20", Way(AstarPathFinder.Calculate(map[0, 0], map[2, 0], [map[1, 0], map[1, 0]])));
        // Passing the costly cell adds 10, while the detour adds only two steps, so the way has 5
        // nodes instead of 3.
        Assert.Equal(5, AstarPathFinder.Calculate(map[0, 0], map[2, 0], [], [(map[1, 0], 10.0)]).Length);
        // Closes off the corner of 2 by 2 cells. The gap at 2,2 does not matter, since it could
        // only be reached diagonally.
        Node[] wall = [map[2, 0], map[2, 1], map[1, 2], map[0, 2]];
        Assert.Empty(AstarPathFinder.Calculate(map[0, 0], map[5, 0], wall));
        // With the last argument set, the way leads to the reachable cell nearest the goal: 1,0 is
        // 4 steps away, 1,1 is 5.
        Assert.Equal("00 10", Way(AstarPathFinder.Calculate(map[0, 0], map[5, 0], wall, null, true)));
    }

    [Theory]
    [InlineData(RectangularDecomposition.Algorithm.Linear)]
    [InlineData(RectangularDecomposition.Algorithm.Expansion)]
    public void Rectangles_cover_exactly_the_cells(RectangularDecomposition.Algorithm algorithm)
    {
        var cells = new HashSet<Int2>();
        // A full block of 3 by 2, a bent group of three that no single rectangle can cover, and a
        // lone cell, partly at negative coordinates.
        foreach (var place in "0,0 1,0 2,0 0,1 1,1 2,1 1,2 5,-3 5,-2 4,-2 -7,9".Split(' '))
            cells.Add(new(int.Parse(place.Split(',')[0]), int.Parse(place.Split(',')[1])));
        // A list and not a set, so a cell covered twice raises the count and fails the comparison
        // below.
        var covered = new List<Int2>();
        var rectangles = RectangularDecomposition.Combine(cells, algorithm);
        foreach (var rectangle in rectangles)
            for (var x = rectangle.XMin; x < rectangle.XMax; x++)
                for (var y = rectangle.YMin; y < rectangle.YMax; y++)
                    covered.Add(new(x, y));
        Assert.Equal(cells.Count, covered.Count);
        Assert.True(cells.SetEquals(covered));
        // The block must come out whole; six single cells would pass the other checks.
        Assert.Contains(new RectInt(0, 0, 3, 2), rectangles);
    }
}
