/*
 * Checks the land of the loaded valley: room for building, clear ways and ground out to the edges
 * of the view. The shop test places nothing; it gathers free cells level by level and lets Take
 * remove a square for each thing that could be bought. The other two tests sample the real map,
 * Ground and camera at many points, and their messages name the place that failed.
 */
namespace Cloverfold.Tests;

/// <summary>Checks the promises of content/valley/README.md, which a moved lane, tree or ruin may break.</summary>
public class ValleyLayoutTests
{
    [PlayTest(WithGameContent = true)]
    public void Everything_that_the_shop_sells_fits_on_the_land_that_is_open_at_its_level()
    {
        Valley.Open();
        var free = new HashSet<Int2>();
        // Counts only the things this test has given room to. Those that already stand in the
        // valley are added in the loop below: with a maxSelfCount of 3 and one standing, two more
        // squares are taken.
        var built = new Dictionary<EntityData, int>();
        for (var level = 1; level <= 30; level++)
        {
            foreach (var area in AreaManager.Instance.Areas.FindAll(area => area.Level == level))
            {
                Assert.True(area.UnlockedByDefault || area.Neighbours.Exists(other => other.Level < level), $"Nothing leads to {area.ObjectName}.");
                // Cells stay in the set from level to level and leave it only through Take, so
                // what is bought early uses up room for later levels.
                free.UnionWith(area.Nodes.FindAll(node => node.Tags == Node.Tag.Normal && node.IsFree(null)).ConvertAll(node => node.Position));
            }
            var types = new List<EntityData>(EntityDatabase.EnumerateEntries());
            // Larger sides come first, because small things scattered over the land could break up
            // the room that a large one needs.
            types.Sort((a, b) => SideOf(b).CompareTo(SideOf(a)));
            foreach (var type in types)
                foreach (var pack in type.GetData<ComponentShopData>().ShopPacks)
                    while (pack.level <= level && built.GetValueOrDefault(type) + Valley.All(type.ObjectName).Count < pack.maxSelfCount)
                    {
                        Assert.True(Take(free, SideOf(type)), $"At level {level} there is no room for another {type.ObjectName}.");
                        built[type] = built.GetValueOrDefault(type) + 1;
                    }
        }
        Assert.Equal(16, built[Valley.Type("field")]);

        // Treats each thing as a square, measured by X alone.
        static int SideOf(EntityData type) => (int)type.GetData<ComponentMapObjectData>().Size.X;
    }

    [PlayTest(WithGameContent = true)]
    public void Ruins_and_obstacles_stand_on_grass_and_the_ways_are_clear()
    {
        Valley.Open();
        EntityBase[] offTheGrass = [Valley.Find("river-boat"), Valley.Find("old-bridge"), Valley.Find("mountains")];
        foreach (var node in Map.Instance)
            if (!node.IsFree(null) && !Array.Exists(offTheGrass, one => one.ViewGameObject == node.GetObject().gameObject))
                Assert.True(node.Tags == Node.Tag.Normal, $"Something stands on {node.Tags} at {node.WorldPosition}.");

        AssertWay(GroundKind.Path, new(-6.5f, 3.5f), new(-6.5f, -24), new(-6, -30), new(-2, -37), new(0, -46), new(-1, -66));
        AssertWay(GroundKind.Path, new(-31, 6.5f), new(-24, 5.5f), new(0, 5.5f));
        AssertWay(GroundKind.Path, new(-6.5f, -6.5f), new(18.5f, -6.5f));
        AssertWay(GroundKind.Water, new(20.5f, 5.5f), new(23, 6.5f), new(28, 9), new(36, 13), new(48, 14), new(58, 18));

        // The footbridges join the lanes on both sides of the brook.
        for (var x = -12f; x < 18; x++)
            Assert.True(Map.Instance[new Vector3(x + 0.5f, 0, 5.5f)].Walkable && Map.Instance[new Vector3(MathF.Min(x, 8) + 0.5f, 0, 17.5f)].Walkable);

        static void AssertWay(GroundKind kind, params Vector2[] points)
        {
            // Takes ten samples from each stretch. Step 23 lies on the stretch from points[2] to
            // points[3], at 0.3 of the way. The last sample is at 0.9, so the final point itself
            // is not looked at.
            for (var step = 0; step < 10 * (points.Length - 1); step++)
            {
                var place = Vector2.Lerp(points[step / 10], points[step / 10 + 1], step % 10 / 10f);
                Assert.True(Ground.Instance.At(place) == kind, $"There is no {kind} at {place}.");
                Assert.True(kind != GroundKind.Water || Ground.Instance.Water.Inside(place) > 1.5f, $"The river is too narrow for the boat at {place}.");
            }
        }
    }

    [PlayTest(WithGameContent = true)]
    public void No_window_or_zoom_shows_the_end_of_the_ground()
    {
        Valley.Open();
        var patches = Ground.Instance.SceneObject.GetAllBelow<GroundPatch>();
        var window = (HeadlessWindow)App.Window;
        foreach (var size in (Int2[])[new(1280, 720), new(5120, 720), new(6000, 200), new(500, 2000), new(3840, 2160)])
            for (var corner = 0; corner < 4; corner++)
            {
                (window.Width, window.Height) = (size.X, size.Y);
                Play.Frames(2);
                GameCamera.Instance.SetZoom(1);
                // Corners 0 to 3 become (0, 0), (1, 0), (0, 1) and (1, 1), by remainder and whole
                // division.
                var side = new Vector2(corner % 2, corner / 2);
                // Sends the camera towards the same corner that is looked at afterwards, where the
                // end of the ground would show first. Corner 3 gives (300, 0, 0), corner 0 gives
                // (-300, 0, 0).
                GameCamera.Instance.ShowInstant(new Vector3(1, 0, -1) * (side.X - 0.5f) * 300 + new Vector3(1, 0, 1) * (side.Y - 0.5f) * 300);
                Play.Frames(2);
                var seen = GameCamera.PointViewport2World(side);
                Assert.True(patches.Exists(patch => seen.IsInside(patch.Bounds)), $"A window of {size} shows no ground at {seen}.");
            }
    }

    /// <summary>Takes the first free square with so many cells along each side.</summary>
    static bool Take(HashSet<Int2> free, int side)
    {
        // Tries starting cells from (0, 0) to (47, 47). With side 2, first = 50 starts at (1, 2),
        // and i = 3 adds (2, 3). Squares that reach past the land need no check of their own, as
        // their cells are not in the set.
        for (var first = 0; first < 48 * 48; first++)
        {
            var square = new List<Int2>();
            for (var i = 0; i < side * side; i++)
                square.Add(new(first / 48 + i / side, first % 48 + i % side));
            if (!free.IsSupersetOf(square))
                continue;
            // Without this the next thing would get the same cells.
            free.ExceptWith(square);
            return true;
        }
        return false;
    }
}
