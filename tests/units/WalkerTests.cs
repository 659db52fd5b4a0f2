/*
 * Walks figures through the loaded valley and checks where they end, what they avoid and how they
 * look on the way. A typical test opens the valley, places a unit with Marta, calls Move and hands
 * over to WalkOn, which plays frames until the move routine stops. WalkOn looks up the unit's node
 * through NodeOf, so a step into water or a building fails at the frame where it happens. The
 * units of a test share Map.Instance, so a node that is blocked or built over for one changes the
 * way of the others.
 */
namespace Cloverfold.Tests;

/// <summary>The people of the real valley.</summary>
public class WalkerTests
{
    static Unit Marta(float x, float z) => Valley.Create("marta", new(x, 0, z)).GetViewComponent<Unit>();

    /// <summary>
    /// Can be null where the map has no node, so callers have to allow for that.
    /// </summary>
    static Node NodeOf(Unit unit) => Map.Instance[unit.Transform.Position];

    /// <summary>Lets the unit finish its walk, and fails when it enters water or a building. Returns the share of the way on lanes.</summary>
    static float WalkOn(Unit unit, Action everyFrame = null)
    {
        var (frames, onLane) = (0, 0);
        for (; unit.IsMoveRoutineActive; frames++)
        {
            Play.Frames(1);
            everyFrame?.Invoke();
            Assert.True(frames < 3000, "The walk does not end.");
            // The first half is one pattern, "null or walkable", so a place without a node passes
            // both halves. A place with a node must be walkable and hold no object.
            Assert.True(NodeOf(unit) is null or { Walkable: true } && NodeOf(unit)?.GetObject() == null, $"The unit stands at {unit.Transform.Position}.");
            // Any tag but Normal counts as lane. Without a node the comparison is null == Normal,
            // which is false, so such a frame counts as lane too.
            onLane += NodeOf(unit)?.Tags == Node.Tag.Normal ? 0 : 1;
        }
        // Without a single walked frame this is 0 / 0f, which is NaN, so use the share only after
        // a Move that sets the unit going.
        return onLane / (float)frames;
    }

    [PlayTest(WithGameContent = true)]
    public void A_guest_comes_from_the_woods_along_the_lanes_and_over_the_footbridge()
    {
        Valley.Open();
        var (unit, goal) = (Marta(-27, 5.5f), new Vector3(8.5f, 0, 9.5f));
        unit.Speed = 8;
        unit.Move(goal);
        var body = unit.Transform.Find("Picture/Facing");
        var highest = 0f;
        // The callback runs after every played frame, so highest keeps the top of the rise over
        // the bridge. The picture has to be back at 0 when the walk ends.
        Assert.InRange(WalkOn(unit, () => highest = MathF.Max(highest, body.Position.Y)), 0.9f, 1);
        Assert.InRange(highest, 0.35f, 0.45f);
        Assert.Equal(0, body.Position.Y, 0.001f);
        Assert.InRange(Vector3.Distance(unit.Transform.Position, goal), 0, 0.2f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_walker_whose_way_or_place_is_built_over_finds_another()
    {
        Valley.Open();
        // ToArray takes a copy first, so that destroying entities cannot disturb the enumeration.
        foreach (var entity in PlayerEntities.Current.GetEntities().ToArray())
            entity.Destroy();
        var (unit, goal) = (Marta(-11.5f, 9.5f), new Vector3(-3.5f, 0, 9.5f));
        unit.Speed = 4;
        unit.Move(goal);
        // The walk must be under way before the barn appears at x = -7.5, the middle of the
        // straight line from -11.5 to -3.5.
        Play.Frames(3);
        var barn = Valley.Create("barn", new(-7.5f, 0, 9.5f));
        Assert.InRange(barn.Position.Z, 8.5f, 10.5f);
        WalkOn(unit);
        Assert.InRange(Vector3.Distance(unit.Transform.Position, goal), 0, 0.2f);

        var cottage = Valley.Create("cottage", goal);
        Assert.Equal(goal, cottage.Position);
        // The cottage took the spot where the unit stood, and the test plays no frame in between,
        // so the unit must already have been moved aside.
        Assert.Null(NodeOf(unit).GetObject());

        unit.Move(barn.Position);
        WalkOn(unit);
        Assert.InRange(Vector3.Distance(unit.Transform.Position, barn.Position), 1.5f, 2.2f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_walker_who_is_shut_in_stays_where_it_is_and_visitors_stop_outside()
    {
        Valley.Open();
        var unit = Marta(-6.5f, 5.5f);
        foreach (var node in Map.Instance.GetNodesAroundArea(NodeOf(unit).WorldBounds))
            node.Tags = Node.Tag.Blocked;
        unit.Move(new Vector3(-6.5f, 0, -5));
        WalkOn(unit);
        Assert.Equal(new Vector3(-6.5f, 0, 5.5f), unit.Transform.Position);

        // Others who want to go there come as near as they can, and do not stand inside each other.
        Unit[] visitors = [Marta(-12.5f, 5.5f), Marta(-15.5f, 5.5f)];
        foreach (var visitor in visitors)
        {
            visitor.Speed = 4;
            visitor.Move(unit.Transform.Position);
            // Each visitor finishes before the next one starts, so the second finds the first
            // standing there and has to stop beside it.
            WalkOn(visitor);
            Assert.InRange(Vector3.Distance(visitor.Transform.Position, unit.Transform.Position), 1.5f, 3);
        }
        Assert.InRange(Vector3.Distance(visitors[0].Transform.Position, visitors[1].Transform.Position), 0.4f, 1);
    }

    [PlayTest(WithGameContent = true)]
    public void A_walker_takes_the_gap_in_the_fence_until_the_land_behind_it_is_open()
    {
        const float Fence = -12;
        Valley.Open();
        Valley.Find("tool-shed").Destroy();
        Play.Frames(2);
        foreach (var isOpen in (bool[])[false, true])
        {
            AreaManager.GetArea(AreaManager.AreaGet(new Vector3(-17.5f, 0, 7.5f))).Set(isOpen, true);
            var (unit, crossing) = (Marta(-11.5f, 8.5f), 0f);
            unit.Speed = 4;
            unit.Move(new Vector3(-13.5f, 0, 8.5f));
            // Keeps the Z of the last frame east of the fence. With the land closed, the unit
            // leaves its row at 8.5 and crosses between 5 and 6.5; with it open, it crosses
            // between 7.5 and 9.5.
            WalkOn(unit, () => crossing = unit.Transform.Position.X > Fence ? unit.Transform.Position.Z : crossing);
            Assert.InRange(unit.Transform.Position.X, -14, -12.5f);
            Assert.InRange(crossing, isOpen ? 7.5f : 5, isOpen ? 9.5f : 6.5f);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_neighbour_on_a_bridge_is_tapped_where_it_is_seen()
    {
        Valley.Open();
        var marta = Valley.Create("marta", new(2.5f, 0, 5.5f));
        Valley.Show(marta);
        Play.Frames(2);
        var head = marta.ViewObjectTransform.Find("Picture/Facing").Position + Vector3.UnitY;
        Assert.InRange(head.Y, 1.35f, 1.45f);
        Assert.Equal(marta.ViewGameObject, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(World.OnScreen(head - Vector3.UnitY * 0.4f))));
    }

    [PlayTest(WithGameContent = true)]
    public void A_walker_faces_where_it_goes_and_its_steps_follow_the_distance()
    {
        Valley.Open();
        var unit = Marta(-6.5f, 5.5f);
        var body = unit.Transform.Find("Picture/Facing/Body").SceneObject.Get<SpritePainter>();
        // Front views are drawn facing right and back views facing left.
        (Vector3 Step, string Movement, bool IsMirrored, float Speed)[] legs =
            [(new(0, 0, -2), "walk", false, 1), (new(0, 0, 2), "walk-back", false, 2), (new(-2, 0, 0), "walk", true, 0.5f), (new(2, 0, 0), "walk-back", true, 1)];
        foreach (var (step, movement, isMirrored, speed) in legs)
        {
            var start = unit.Transform.Position;
            unit.Speed = speed;
            unit.Move(start + step);
            // Waits for half a unit of way at any speed: 0.5 s at speed 1, 1 s at speed 0.5.
            Play.Wait(0.5f / speed);
            Assert.Contains(body.Sprite, AssetStore.Load<Sprite>("figures/marta-" + movement).Frames);
            Assert.Equal(isMirrored, body.FlipX != unit.Appearance.Reverted);
            var changes = 0;
            // Counts sprite changes over one more unit of way, so the same 15 to 17 must come out
            // at speeds 0.5, 1 and 2. Together with the wait this uses about 1.5 of the 2 units of
            // a leg; a shorter leg would end first and leave the loop running forever.
            for (var from = unit.Transform.Position; Vector3.Distance(from, unit.Transform.Position) < 1;)
            {
                var before = body.Sprite;
                Play.Frames(1);
                changes += body.Sprite == before ? 0 : 1;
            }
            Assert.InRange(changes, 15, 17);
            Play.Look(movement);
            WalkOn(unit);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_look_that_is_loaded_later_gets_the_last_state_that_was_asked_for()
    {
        Valley.Open();
        var unit = Written.Object("{ Unit: {}, UnitAppearanceLoader: { reference: things/characters/marta } }").Get<Unit>();
        unit.Appearance.TriggerState("Happy", false);
        unit.Appearance.TriggerState("Hello", false);
        Play.Wait(0.5f);
        Assert.IsType<UnitAppearance2D>(unit.Appearance);
        // Both states were asked for before any frame was played, and only the later one may
        // survive the loading.
        Assert.Equal(Maths.Hash("Hello"), unit.Appearance.ActiveState);
    }

    [PlayTest(WithGameContent = true)]
    public void A_copy_in_a_window_does_not_walk_and_goes_on_waving()
    {
        Valley.Open();
        var holder = Written.Object("MobPrefabPool: {}").Get<MobPrefabPool>();
        var copy = holder.Init(Valley.Type("marta").prefab, "Hello", true);
        Assert.False(copy.Get<Unit>().Move(Vector3.One));
        Assert.Equal(-1 / 1.1f, copy.Transform.LocalScale.X, 3);
        Play.Wait(5);
        Assert.Equal(Figure.Poses.Wave, copy.Get<Figure>().Pose);
    }
}
