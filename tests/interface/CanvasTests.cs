namespace Cloverfold.Tests;

public class CanvasTests
{
    readonly RecordingDevice device = new();
    readonly Canvas canvas;

    public CanvasTests()
    {
        Drawing.Device = device;
        canvas = new SceneObject("canvas").Add<Canvas>();
    }

    /// <summary>A plain rectangle, known by a number.</summary>
    static Image Add(int number, Transform parent, float x, float y, float width, float height)
    {
        var rect = (RectTransform)new SceneObject("image " + number, typeof(RectTransform)).Transform;
        rect.SetParent(parent, false);
        rect.AnchoredPosition = new(x, y);
        rect.SizeDelta = new(width, height);
        var image = rect.SceneObject.Add<Image>();
        image.Color = new Color(number / 255f, 1, 1);
        return image;
    }

    List<int> Draw()
    {
        device.Clear();
        GameLoop.Frame(0.02f);
        return [.. device.Quads];
    }

    List<string> Hits(float x, float y)
    {
        var found = new List<UiPainter>();
        canvas.FindAt(new(x, y), found);
        return found.ConvertAll(static painter => painter.ObjectName);
    }

    [PlayTest]
    [InlineData(1280, 720, 1, 1280, 720)]
    [InlineData(800, 600, 0.625f, 1280, 960)]
    [InlineData(3840, 2160, 3, 1280, 720)]
    public void Fills_the_window_and_is_never_smaller_than_its_reference(int width, int height, float scale, float canvasWidth, float canvasHeight)
    {
        GameLoop.Resize(width, height);
        Assert.Equal((scale, new Vector2(canvasWidth, canvasHeight)), (canvas.Scale, canvas.Area.Size));
        var image = Add(1, canvas.Transform, 0, 0, 10, 10);
        image.Area.AnchorMin = image.Area.AnchorMax = Vector2.One;
        Assert.Equal(new Vector3(width, height, 0), image.Transform.Position);
    }

    [PlayTest]
    public void Lies_before_its_camera()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new(10, 20, 30);
        camera.Transform.Euler = new(30, 45, 0);
        (canvas.Mode, canvas.WorldCamera) = (CanvasMode.Camera, camera);
        var image = Add(1, canvas.Transform, 320, 180, 100, 100);
        var seen = camera.WorldToScreen(image.Transform.Position);
        Assert.Equal(0, Vector3.Distance(new(960, 540, 100), seen), 0.01);
        Assert.Equal(["image 1"], Hits(915, 495));
        Assert.Equal([1], Draw());
    }

    [PlayTest]
    public void Draws_and_is_hit_in_tree_order()
    {
        var panel = Add(1, canvas.Transform, 0, 0, 400, 400);
        var button = Add(2, panel.Transform, 0, 0, 100, 100);
        var badge = Add(3, canvas.Transform, 0, 0, 50, 50);
        Assert.Equal([1, 2, 3], Draw());
        Assert.Equal(["image 3", "image 2", "image 1"], Hits(640, 360));

        badge.CatchesPointer = false;
        panel.Transform.MoveToLast();
        Assert.Equal(["image 2", "image 1"], Hits(640, 360));
        Assert.Equal([3, 1, 2], Draw());

        button.SceneObject.SetActive(false);
        Assert.Equal(["image 1"], Hits(640, 360));
        canvas.Enabled = false;
        Assert.Empty(Hits(640, 360));
        Assert.Empty(Draw());
        canvas.Enabled = true;
        Assert.Equal([3, 1], Draw());
    }

    [PlayTest]
    public void A_picture_outlives_the_canvas_from_which_it_was_taken()
    {
        var former = new SceneObject("window").Add<Canvas>();
        var image = Add(1, former.Transform, 0, 0, 100, 100);
        Draw();
        former.SceneObject.SetActive(false);
        image.Transform.SetParent(canvas.Transform, false);
        Assert.Equal([1], Draw());

        EngineObject.DestroyNow(former.SceneObject);
        image.SceneObject.SetActive(false);
        Assert.Empty(Draw());
    }

    [PlayTest]
    public void Nested_masks_cut_drawing_and_hits()
    {
        var outer = Add(1, canvas.Transform, 0, 0, 400, 400);
        outer.SceneObject.Add<Mask>();
        var inner = Add(2, outer.Transform, 150, 0, 200, 200);
        inner.SceneObject.Add<Mask>();
        Add(3, inner.Transform, 0, 0, 1000, 1000);
        var gone = Add(4, inner.Transform, 300, 0, 100, 100);

        // From 190 to 390 on the canvas, less what lies beyond 200.
        Assert.Equal([1, 2, 3], Draw());
        Assert.Equal([new RectInt(440, 160, 400, 400), new RectInt(690, 260, 150, 200)], device.Clips);
        Assert.Equal(["image 3", "image 2", "image 1"], Hits(830, 360));
        Assert.Empty(Hits(850, 360));
        Assert.Equal(["image 1"], Hits(640, 360));

        gone.Area.AnchoredPosition = new(0, 0);
        Assert.Equal([1, 2, 3, 4], Draw());
    }

    [PlayTest]
    public void A_turned_mask_cuts_along_its_sides()
    {
        var mask = Add(1, canvas.Transform, 0, 0, 200, 200);
        mask.SceneObject.Add<Mask>();
        mask.Transform.LocalEuler = new(0, 0, 45);
        Add(2, mask.Transform, 0, 0, 1000, 1000);
        Draw();
        Assert.True(device.Vertices.Count > 6);
        Assert.All(device.Vertices, static vertex => Assert.InRange(Math.Abs(vertex.Position.X - 640) + Math.Abs(vertex.Position.Y - 360), 0, 142));
    }

    [PlayTest]
    public void Only_the_sides_of_a_turned_picture_fade_out_over_a_pixel()
    {
        var image = Add(1, canvas.Transform, 0, 0, 100, 40);
        Draw();
        Assert.Equal([(50, 20, 255)], Corners());

        image.Transform.LocalEuler = new(0, 0, 30);
        Draw();
        Assert.Equal([(49.5f, 19.5f, 255), (50.5f, 20.5f, 0)], Corners());

        image.Transform.LocalEuler = Vector3.Zero;
        Draw();
        Assert.Equal([(50, 20, 255)], Corners());

        // How far from the middle of the picture its vertices lie, with their alpha.
        SortedSet<(float, float, int)> Corners()
        {
            var corners = new SortedSet<(float, float, int)>();
            foreach (var vertex in device.Vertices)
            {
                var corner = Vector3.Abs(image.Transform.ToLocal(vertex.Position));
                corners.Add((MathF.Round(corner.X, 2), MathF.Round(corner.Y, 2), vertex.Color.A));
            }
            return corners;
        }
    }

    [PlayTest]
    public void Sprites_without_a_sorting_of_their_own_lie_among_the_pictures()
    {
        Add(1, canvas.Transform, 0, 0, 100, 100);
        var sprite = new SceneObject("sprite").Add<SpritePainter>();
        sprite.Transform.SetParent(canvas.Transform, false);
        sprite.Sprite = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), new Vector2(0.5f), 1);
        sprite.Color = new Color(2 / 255f, 1, 1);
        Add(3, canvas.Transform, 0, 0, 100, 100);
        Assert.Equal([1, 2, 3], Draw());
        canvas.SceneObject.Add<CanvasFade>().Alpha = 0.5f;
        Draw();
        Assert.All(device.Vertices, static vertex => Assert.Equal(128, vertex.Color.A));
        canvas.SceneObject.Get<CanvasFade>().Alpha = 1;
        sprite.Transform.MoveToFirst();
        Assert.Equal([2, 1, 3], Draw());
        // Looking for hits between the change and the drawing must not hide the change.
        sprite.Transform.MoveToLast();
        Hits(0, 0);
        Assert.Equal([1, 3, 2], Draw());
        canvas.Enabled = false;
        Assert.Empty(Draw());
    }

    [PlayTest]
    public void Fades_multiply_and_pictures_of_one_texture_share_a_batch()
    {
        var fade = canvas.SceneObject.Add<CanvasFade>();
        fade.Alpha = 0.5f;
        var icon = Sprite.Create(Texture.Create(8, 8), new Rect(0, 0, 8, 8), new Vector2(0.5f));
        for (int i = 0; i < 10; i++)
        {
            var cell = Add(i, canvas.Transform, i * 60, 0, 50, 50);
            Add(100 + i, cell.Transform, 0, 0, 20, 20).Sprite = icon;
            cell.SceneObject.Add<CanvasFade>().Alpha = 0.5f;
        }
        Draw();
        Assert.All(device.Vertices.GetRange(0, 40), static vertex => Assert.Equal(64, vertex.Color.A));
        Assert.Equal(2, device.Batches.Count);
    }

    [PlayTest]
    public void Only_marked_pictures_are_made_anew_with_their_effects()
    {
        var image = Add(1, canvas.Transform, 0, 0, 100, 100);
        var effect = image.SceneObject.Add<Shift>();
        Draw();
        Assert.Equal((1, 600), (effect.Calls, device.Vertices[0].Position.X));
        image.Area.AnchoredPosition = new(20, 0);
        Draw();
        Assert.Equal((1, 620), (effect.Calls, device.Vertices[0].Position.X));
        effect.Enabled = false;
        Draw();
        Assert.Equal((1, 610), (effect.Calls, device.Vertices[0].Position.X));
        image.Area.Pivot = Vector2.Zero;
        Draw();
        Assert.Equal(660, device.Vertices[0].Position.X);
    }

    class Shift : MeshEffect
    {
        public int Calls;

        public override void ModifyMesh(VertexBuffer mesh)
        {
            Calls++;
            for (int i = 0; i < mesh.Count; i++)
                mesh.Vertices[i].Position.X += 10;
        }
    }
}
