/*
 * Builds a small scene in code: a ground mesh, a row of sprites with one look each, and figures
 * that circle the middle. WhenCreated makes all of these, EveryFrame moves the figures, and
 * WhenStarted renders the page into a picture and puts that on the ground. Show creates each
 * sprite object as a child of this one, turned by the same fixed rotation.
 */
namespace Vantor.Samples;

/// <summary>A page to look at how pictures are drawn: a meadow under a tilted camera, a crowd that sorts itself while it moves, and all looks.</summary>
public sealed class DrawingSample : SceneComponent
{
    /// <summary>Repeated over the ground.</summary>
    public Texture Grass;

    /// <summary>Stands on the ground, once in each look.</summary>
    public Sprite Shown;

    /// <summary>The sprites of the figures that walk in circles.</summary>
    public Sprite[] Walkers = [];
    public int WalkerCount = 60;

    static readonly Quaternion toCamera = Maths.FromEuler(new Vector3(30, 45, 0));

    readonly List<Transform> walkers = [];

    protected override void WhenCreated()
    {
        MakeGround();
        Look[] looks = [Look.Sprite, Look.Grayscale, Look.Additive, Look.Silhouette, Look.Ice];
        for (int i = 0; i < looks.Length; i++)
        {
            // X grows as much as Z shrinks, from (-4.6, -2.4) for the first look to (0, -7) for
            // the fifth. Their sum stays -7, so the row runs along the width of the turned
            // sprites.
            var painter = Show(Shown, new Vector3(-4.6f + i * 1.15f, 0, -2.4f - i * 1.15f));
            painter.SharedMaterial = new Material(looks[i]);
            if (looks[i] == Look.Silhouette)
                painter.Color = new Color(0.2f, 0.3f, 0.5f, 0.6f);
            painter.FlipX = i % 2 == 1;
        }
        // The check of the length also keeps the remainder below from dividing by zero. With fewer
        // sprites than figures, the sprites repeat.
        for (int i = 0; i < WalkerCount && Walkers.Length > 0; i++)
            walkers.Add(Show(Walkers[i % Walkers.Length], default).Transform);
        // All figures were created at the origin; this call spreads them out without waiting for
        // the next frame.
        EveryFrame();
    }

    protected override void WhenStarted()
    {
        // The page shows a rendered picture of itself.
        var photo = new RenderTarget(480, 270, samples: 4);
        // Rendered before the frame and the photo exist, so the picture does not contain itself.
        Camera.Main.Render(photo);
        var place = new Vector3(3.2f, 0, -7.6f);
        Show(Sprite.Create(Texture.White, new Rect(0, 0, 1, 1), new Vector2(0.5f), 1), place).Transform.LocalScale = new Vector3(3.2f, 1.9f, 1);
        // At 160 pixels per unit the photo measures 3 by about 1.69, so the white sheet of 3.2 by
        // 1.9 shows as a border of about 0.1 on each side. The sprite takes a copy because the
        // render target is destroyed below.
        var painter = Show(Sprite.Create(photo.Copy(), new Rect(0, 0, 480, 270), new Vector2(0.5f), 160), place);
        painter.SortOrder = 1;
        EngineObject.DestroyNow(photo);
    }

    protected override void EveryFrame()
    {
        for (int i = 0; i < walkers.Count; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, keeps neighbours in the list far apart
            // on the circle. Even and odd figures turn in opposite directions, on seven radii from
            // 5.2 to 7.9.
            float angle = i * 2.4f + FrameTime.Cycle(i % 2 == 0 ? 0.2 : -0.15), distance = 5.2f + i % 7 * 0.45f;
            walkers[i].LocalPosition = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * distance;
        }
    }

    SpritePainter Show(Sprite sprite, Vector3 position)
    {
        var shown = new SceneObject(sprite == null ? "missing" : sprite.ObjectName);
        shown.Transform.SetParent(Transform, false);
        shown.Transform.LocalPosition = position;
        shown.Transform.LocalRotation = toCamera;
        var painter = shown.Add<SpritePainter>();
        painter.Sprite = sprite;
        return painter;
    }

    void MakeGround()
    {
        const float reach = 40, repeat = 4;
        // The square is 80 units wide and its texture coordinates run from 0 to 10, so one tile
        // covers 8 units. This needs the repeating wrap mode set below.
        var mesh = new Mesh
        {
            Vertices = [new(-reach, 0, -reach), new(reach, 0, -reach), new(-reach, 0, reach), new(reach, 0, reach)],
            UV = [default, new(reach / repeat, 0), new(0, reach / repeat), new(reach / repeat, reach / repeat)],
        };
        // Both triangles wind the same way, so they face the same side.
        mesh.SetTriangles([0, 2, 1, 2, 3, 1]);
        mesh.RecalculateBounds();
        Grass.Wrap = TextureWrap.Repeat;
        var painter = SceneObject.Add<MeshPainter>();
        painter.Mesh = mesh;
        painter.SortLayer = SortLayers.Find("Ground")!.Value;
        painter.SharedMaterial = new Material(Look.Sprite) { MainTexture = Grass };
    }
}
