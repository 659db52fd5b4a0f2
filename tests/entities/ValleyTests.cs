namespace Cloverfold.Tests;

public class ValleyTests
{
    static readonly Vector3 FreeCells = new(-8.5f, 0, 7.5f);

    [PlayTest(WithGameContent = true)]
    public void A_tapped_building_squashes_sounds_and_is_framed()
    {
        Valley.Open();
        Play.Look("new game");
        var barn = Valley.Find("barn");
        barn.GetData<ComponentMapObjectData>().OnSelectFirst += _ => true;

        Play.Tap(Valley.Show(barn));
        Play.Wait(0.1f);

        Assert.InRange(barn.GetViewComponent<MapObject>().ScalingRoot.LocalScale.Y, 0.75f, 0.95f);
        Assert.Contains(SoundOutput.Playing, source => source.Clip.ObjectName.StartsWith("tap-wood"));
        Assert.Equal(barn.Position, Play.WaitFor("Selection/Frame").Transform.Position);
        Play.Press(Key.Escape);
        Play.Wait(0.5f);
        Assert.False(Play.Shows("Selection/Frame"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false, 8)]
    [InlineData(true, 0)]
    public void A_tap_brings_to_the_middle_only_what_takes_the_focus(bool takesFocus, float distance)
    {
        Valley.Open();
        var thing = Valley.Create("bench", new(-6, 0, 3));
        GameCamera.Instance.ShowInstant(thing.Position + GameCamera.Transform.Right * 8);
        thing.GetData<ComponentMapObjectData>().FocusOnTap = takesFocus;

        thing.GetViewComponent<MapObject>().OnTap();
        Play.Wait(2);

        Assert.Equal(distance, MathF.Abs(Vector3.Dot(World.Middle - thing.Position, GameCamera.Transform.Right)), 0.5f);
    }

    [PlayTest(WithGameContent = true)]
    public void Nothing_in_the_home_yard_of_a_new_game_is_hidden_from_taps()
    {
        Valley.Open();
        EntityBase tapped = null;
        ComponentMapObjectData.OnSelectFirstGlobal += (data, _) => (tapped = data.Entity) != null;
        var entities = PlayerEntities.Current.GetEntities(entity => entity.Defaults is { HierarchyParent.ObjectName: "home-yard" });
        Assert.NotEmpty(entities);

        Assert.All(entities, entity =>
        {
            Valley.Tap(entity);
            Assert.Same(entity, tapped);
        });
    }

    [PlayTest(WithGameContent = true)]
    public void A_new_game_has_room_for_the_first_bakery()
    {
        Valley.Open();
        var bakery = Valley.Create("bakery");
        Assert.True(Map.CheckFreeSpace(bakery.GetViewComponent<MapObject>(), bakery.Position));
    }

    [PlayTest(WithGameContent = true)]
    public void A_moved_and_flipped_building_stands_so_after_a_restart()
    {
        Valley.Open();
        var goal = new Vector3(-8, 0, 7);
        Valley.Carry(Valley.Find("tool-shed"), goal);
        Valley.Answer(Icons.flip);
        Play.Look("carried");
        Valley.Answer(Icons.ok);
        Assert.Null(Map.DraggedObject);

        Valley.Reopen();

        var shed = Valley.Find("tool-shed");
        Assert.Equal(goal, shed.Position);
        Assert.Equal(-1, shed.GetViewComponent<MapObject>().ScalingRoot.LocalScale.X, 0.001f);
        Assert.Same(shed.GetViewComponent<MapObject>(), Map.Instance[goal + new Vector3(0.5f, 0, 0.5f)].GetObject());
    }

    [PlayTest(WithGameContent = true)]
    public void A_carried_field_fades_where_a_building_would_hide_it_or_has_taken_the_place()
    {
        Valley.Open();
        var (field, barn) = (Valley.Create("field"), Valley.Find("barn"));
        var picture = field.ViewObject.SceneObject.GetBelow<SpritePainter>();
        Valley.Carry(field, new(-8, 0, 7));
        Assert.InRange(picture.Color.A, 0.7f, 1);
        foreach (var (distance, isFree) in new[] { (2.5f, true), (0.5f, false) })
        {
            barn.ViewObjectPosition = field.Position - new Vector3(distance, 0, 0.5f);
            barn.GetViewComponent<MapObject>().ApplyToMap();
            Valley.Answer(Icons.flip);
            Assert.Equal(isFree, Map.CheckFreeSpace(field.GetViewComponent<MapObject>(), field.Position));
            Assert.InRange(picture.Color.A, 0.2f, 0.5f);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_view_follows_a_thing_whose_buttons_would_lie_outside()
    {
        Valley.Open();
        var field = Valley.Create("field");
        Valley.Carry(field, field.Position + new Vector3(7, 0, 7));
        Play.Wait(1);
        var buttons = Bubbles.GetBubbleNode(field.ViewObject.Transform).GroupFind(UIConfirmAction.Instance).GetBubbles();
        Assert.All(buttons, button => Assert.InRange(SimulatedPlayer.PlaceOf(button.SceneObject).Y, 0, GameLoop.ScreenSize.Y - 40));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("cancel")]
    [InlineData("quit")]
    [InlineData("reload")]
    public void A_carried_building_goes_back_unless_the_player_says_yes(string end)
    {
        Valley.Open();
        var home = Valley.Find("cottage").Position;
        var colour = PictureOf(Valley.Find("cottage")).Color;
        Valley.Carry(Valley.Find("cottage"), FreeCells);
        Valley.Answer(Icons.flip);
        Assert.Equal(FreeCells, Valley.Find("cottage").Position);

        if (end == "cancel")
            Valley.Answer(Icons.cancel);
        else if (end == "quit")
            Valley.Reopen();
        else
            Valley.Reload();

        var cottage = Valley.Find("cottage").GetViewComponent<MapObject>();
        Assert.Equal(home, cottage.Transform.Position);
        Assert.False(cottage.IsFlipped);
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);
        var picture = PictureOf(Valley.Find("cottage"));
        Assert.Equal((colour, 0, Vector3.Zero), (picture.Color, picture.SortOrder, picture.Transform.LocalPosition));

        static SpritePainter PictureOf(EntityBase entity) => entity.GetViewComponent<MapObject>().ScalingRoot.SceneObject.Get<SpritePainter>();
    }

    [PlayTest(WithGameContent = true)]
    public void A_building_never_rests_on_taken_cells()
    {
        Valley.Open();
        var shed = Valley.Find("tool-shed");
        var field = Valley.Find("field").Position;
        Valley.Carry(shed, field);
        Assert.Equal(field, shed.Position);
        Play.Look("taken");

        Valley.Answer(Icons.ok);

        Assert.Null(Map.DraggedObject);
        Assert.True(Map.CheckFreeSpace(shed.GetViewComponent<MapObject>(), shed.Position));
    }

    [PlayTest(WithGameContent = true)]
    public void A_bench_can_be_put_away()
    {
        Valley.Open();
        Language.SwitchLanguage(LanguageCode.RU);
        Valley.Carry(Valley.Create("bench"), new Vector3(-9.5f, 0, 6.5f));
        Play.Look("bench");
        Valley.Answer(Icons.storage);
        Play.Look("put away");
        Play.Tap("ok".Localize());
        Play.Wait(1);
        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);

        Valley.Reopen();

        Assert.Empty(Valley.All("bench"));
        Assert.Equal([Valley.Type("bench")], PlayerEntities.Current.GetEntitiesInStorage());
    }

    [PlayTest(WithGameContent = true)]
    public void Destroying_a_carried_entity_ends_the_drag()
    {
        Valley.Open();
        var shed = Valley.Find("tool-shed");
        Valley.Carry(shed, new Vector3(-8, 0, 7));

        shed.Destroy();
        Play.Wait(0.5f);

        Assert.Equal(Map.MapControlMode.Normal, Map.CurrentMode);
        Assert.Null(Map.Instance[FreeCells].GetObject());
    }

    [PlayTest(WithGameContent = true)]
    public void Showing_a_type_leads_the_camera_to_one_of_its_entities()
    {
        Valley.Open();

        GameCamera.Instance.ShowObject(this, Valley.Type("attic"));
        Play.Wait(2);

        Assert.Same(Valley.Find("attic").ViewObjectTransform, FloatingGUI.GetTarget(this));
        Assert.InRange(Vector3.Distance(GameCamera.PointCamera(), Valley.Find("attic").Position), 0, 3);
    }

    [PlayTest(WithGameContent = true)]
    public void A_view_changes_its_picture_with_the_state_of_its_entity()
    {
        Valley.Open();
        Valley.Type("bench").prefab = Lessons.Template("""
            use: things/bench
            children:
              Picture: { SpritePainter: { Sprite: map/bench } }
              State: { use: things/bases/state, ModeSwitcher: { modes: { whole: {}, BROKEN: { sprite: { Picture: map/stump } } } } }
            """);
        var bench = Valley.Create("bench");
        var picture = bench.GetViewComponentInChildren<SpritePainter>();

        bench.StateChange(EntityState.BROKEN);
        Assert.Equal("stump", picture.Sprite.ObjectName);

        bench.StateChange(EntityState.IDLE);
        Assert.Equal("bench", picture.Sprite.ObjectName);
    }

    [PlayTest(WithGameContent = true)]
    public void Every_type_can_be_created_shown_saved_and_loaded()
    {
        Valley.Open();
        var errors = new List<string>();
        EngineLog.Written += (text, _, level) =>
        {
            if (level is LogLevel.Error or LogLevel.Exception)
                errors.Add(text);
        };
        var created = new List<(ushort ID, string Type)>();
        // An animal needs its yard first.
        foreach (var isAnimal in (bool[])[false, true])
            foreach (var type in EntityDatabase.EnumerateEntries())
                if (type.ID < 200 && type.SerializedBahaviour is EntityAnimal == isAnimal)
                    created.Add((Valley.Create(type.ObjectName).ID, type.ObjectName));
        GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Far, instant: true);
        Play.Wait(0.5f);
        Play.Look("all types");
        // The neighbours are never saved.
        created.RemoveAll(static one => PlayerEntities.Current.GetEntityByID(one.ID).IsTemporary);

        Valley.Reopen();

        Assert.Empty(errors);
        Assert.All(created, one => Assert.Equal(one.Type, PlayerEntities.Current.GetEntityByID(one.ID).name));
    }

    [PlayTest(WithGameContent = true)]
    public void A_thing_may_be_bound_to_ground_on_which_things_of_a_category_stand()
    {
        Valley.Open();
        var (field, barn) = (Valley.Find("field"), Valley.Find("barn"));
        var checker = new NodeCheckerCategory { AllowedCategories = [1 << field.EntityData.Category] };
        var free = Map.Instance[FreeCells];
        foreach (var allowsFree in new[] { false, true })
        {
            checker.AllowNoObject = allowsFree;
            Assert.Equal((true, false, allowsFree), (IsAvailable(Map.Instance[field.Position]), IsAvailable(Map.Instance[barn.Position]), IsAvailable(free)));
        }

        bool IsAvailable(Node node) => checker.IsAvailable(null, node);
    }
}
