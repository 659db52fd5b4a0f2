/*
 * Checks scene pieces that stand apart from the buildings: moving cloud layers, tappable objects,
 * cell providers, an overlay camera and a drag question built from bindings. Objects are written
 * as layout text and placed in a small test world. Some are made before the world is opened on
 * purpose, since they must cope with the game's camera or map arriving later. Results are read
 * from positions, from component state or, for drawing order, from a device that records the
 * quads.
 */
namespace Cloverfold.Tests;

/// <summary>What scenes put around the map: clouds, further cameras and things that react to a tap.</summary>
public class BackdropTests
{
    /// <summary>
    /// Counts its calls, so a test can tell one tap from two. The layout refers to Ring by name, so
    /// renaming it means changing the text as well.
    /// </summary>
    public class Doorbell : SceneComponent
    {
        public int Rings;

        public void Ring() => Rings++;
    }

    [PlayTest(WithGameContent = true)]
    public void A_layer_lags_behind_the_view_drifts_and_hides_by_the_zoom()
    {
        // The layers are there before the camera.
        var clouds = Written.Object("""
            children:
              Lagging: { place: { at: 2 0 2 }, Paralax: {} }
              Drifting: { Paralax: { ParalaxLevel: 0 0, ParalaxOffset: 0 1, Speed: 2 0, Size: 3 1 } }
              Low: { Paralax: { ParalaxLevel: 0 0, YBorder: -3 3, DisableChildObjects: true }, children: { Puff: {} } }
            """);
        World.Open();
        var (lagging, drifting, puff) = (clouds.Transform.Find("Lagging"), clouds.Transform.Find("Drifting"), clouds.Transform.Find("Low/Puff"));
        Vector3 right = GameCamera.Transform.Right, up = GameCamera.Transform.Up, start = lagging.Position;
        World.Camera.ShowInstant(World.Middle + right * 10);
        Play.Frames(2);
        // The view moves 10 units to the right and the layer ends up 1 unit to the left, so the
        // default lag is a tenth of the movement.
        Assert.Equal(-right, lagging.Position - start, static (a, b) => Vector3.Distance(a, b) < 0.01f);

        var places = new List<float>();
        // At speed 2 the layer covers about 8 units in these 4 seconds, more than twice its width
        // of 3, so it has to start over. The samples lie about 0.2 apart, which is why the lowest
        // must fall within 0.3 of one end and the highest within 0.3 of the other.
        for (var i = 0; i < 40; i++)
        {
            Play.Wait(0.1f);
            places.Add(Vector3.Dot(drifting.Position, right));
            // The offset of 1 along the camera's up direction must hold while the layer drifts
            // sideways.
            Assert.Equal(1, Vector3.Dot(drifting.Position, up), 0.001f);
        }
        places.Sort();
        Assert.InRange(places[0], 0, 0.3f);
        Assert.InRange(places[^1], 2.7f, 3);

        foreach (var zoom in new[] { GameCamera.ZoomLevel.Close, GameCamera.ZoomLevel.Far })
        {
            World.Camera.Zoom(zoom);
            Play.Wait(2);
            // The layer's child shows only when zoomed in below 0.5; the two seconds before this
            // let the zoom finish.
            Assert.Equal(World.Camera.zoom < 0.5f, puff.SceneObject.ActiveSelf);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_a_plain_object_does_what_its_designer_says()
    {
        World.Open();
        var bell = Written.Object("""
            place: { at: 0.5 0 0.5 }
            MapCollider: {}
            BackdropTests.Doorbell: {}
            OnTapListener: { OnTap: [ BackdropTests.Doorbell.Ring ] }
            """);
        Play.Frames(3);
        Play.Tap(World.OnScreen(new(0.5f, 0.3f, 0.5f)));
        Play.Wait(0.5f);
        // The second tap lands five units away and must not ring, so the count stays at 1.
        Play.Tap(World.OnScreen(new(5.5f, 0.3f, 0.5f)));
        Assert.Equal(1, bell.Get<Doorbell>().Rings);
    }

    [PlayTest(WithGameContent = true)]
    public void Cells_are_listed_or_taken_from_a_rectangle()
    {
        var place = new SceneObject("Pond").Transform;
        place.Position = new(3.2f, 0, 1.2f);
        NodeProvider rectangle = new NodeRectProvider { Size = new(3, 2) }, list = new NodeListProvider { Nodes = [new(4, 2)] };
        // Without an open world there is no map to turn the place into cells, and the answer is an
        // empty list.
        Assert.Empty(rectangle.GetNodes(place));
        World.Open();
        // The rectangle is centred on its place: 3.2 - 3/2 = 1.7 and 1.2 - 2/2 = 0.2 give the
        // lowest corner. The cells then run along x first, row by row.
        var corner = Map.Instance.World2Map(new Vector3(1.7f, 0, 0.2f));
        Assert.Equal([new(0, 0), new(1, 0), new(2, 0), new(0, 1), new(1, 1), new(2, 1)], rectangle.GetNodes(place).ConvertAll(node => node - corner));
        // Listed cells are taken as they are, wherever the object stands.
        Assert.Equal([new Int2(4, 2)], list.GetNodes(place));
    }

    [PlayTest(WithGameContent = true)]
    public void A_second_camera_draws_over_the_games_picture()
    {
        // It is there before the game's camera, and would otherwise be drawn first.
        Written.Object("{ place: { at: 500 0 -9 }, Camera: { Orthographic: true, SortAxis: 0 1 0 }, GameCameraOverlay: {}, FakeOrthoCamera: {} }");
        World.Open();
        var overlay = SceneObject.First<GameCameraOverlay>().SceneObject;
        var device = new RecordingDevice();
        Drawing.Device = device;
        var sprite = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), new Vector2(0.5f), 8);
        // The red part of the colour carries a number by which each quad is recognised in the
        // recording. Leaves 7 and 8 lie far away at x = 500, before the overlay camera; 9 lies in
        // the middle of the world.
        foreach (var (number, at) in new[] { (7, new Vector3(500, 0, 0)), (8, new Vector3(500, 1, 2)), (9, World.Middle) })
        {
            var painter = new SceneObject("Leaf").Add<SpritePainter>();
            (painter.Sprite, painter.Color, painter.Transform.Position) = (sprite, new Color(number / 255f, 1, 1), at);
        }
        Play.Frames(2);
        // Drops what the first frames drew, so exactly one frame is compared.
        device.Clear();
        Play.Frames(1);
        // The game's leaf comes first and the overlay's two follow, with the higher one, 8, drawn
        // before 7.
        Assert.Equal([9, 8, 7], device.Quads.FindAll(static quad => quad is 7 or 8 or 9));
        // The component written into the layout must no longer be on the camera once the world
        // runs.
        Assert.Null(overlay.Get<FakeOrthoCamera>());
    }

    [PlayTest(WithGameContent = true)]
    public void The_question_about_a_carried_thing_can_be_a_window_with_bound_buttons()
    {
        World.Open(withInterface: true);
        var question = Written.Object("""
            rect: { size: 600 200 }
            UIConfirmAction: { dataMode: Bindings, customButtons: [ !UIConfirmAction.FlipButton {} ] }
            children:
              Title: { Text: {}, BindText: { owner: UIConfirmAction, key: Title, isLocaleTag: Disabled } }
              Yes: { Button: {}, BindButton: { owner: UIConfirmAction, key: OnConfirm } }
              More:
                GUIList:
                  prefab:
                    UIConfirmButton: {}
                    Button: {}
                    Image: {}
                    BindButton: { owner: UIConfirmButton, key: Action }
                    BindImage: { owner: UIConfirmButton, key: Icon }
                BindGUIList: { owner: UIConfirmAction, key: CustomButtons }
            """);
        // The handler sets the flag it gets by reference, which makes the map ask before it puts
        // the thing down.
        Map.OnDragEnd += static (_, ref isAsked) => isAsked = true;
        var thing = World.Put(0.5f, 0.5f, new(2, 1, 1));
        // The press is held for a second to pick the thing up; moving at once would not show that
        // it is being carried.
        Play.Press(World.OnScreen(new(0.5f, 0.2f, 0.5f)));
        Play.Wait(1);
        Play.MoveTo(World.OnScreen(new(3.5f, 0.2f, 2.5f)));
        Play.Release();
        Play.Frames(3);
        Assert.True(question.Get<UIConfirmAction>().IsOpened);
        // The list makes one button from its prefab for the single custom button in the layout, so
        // the first one found is the flip.
        var flip = question.GetBelow<UIConfirmButton>().SceneObject;
        Assert.Equal((Icons.flip.GetSprite(), "replace".Localize()), (flip.Get<Image>().Sprite, question.GetBelow<Text>().text));
        // The flip acts on the thing while it is still carried; only Yes ends the drag and closes
        // the question.
        flip.Get<Button>().Clicks.Invoke();
        Assert.True(thing.IsFlipped);
        question.Transform.Find("Yes").SceneObject.Get<Button>().Clicks.Invoke();
        Play.Frames(3);
        Assert.Equal((null, false), (Map.DraggedObject, question.Get<UIConfirmAction>().IsOpened));
    }
}
