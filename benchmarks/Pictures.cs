/*
 * Measures the time of a frame with moving and with still sprites, and the bytes of moving ones.
 * Build creates the camera and the painters, fills the shared array and times the frames. MoveAll
 * writes new positions through that array, so it must not run before Build has filled it.
 */
namespace Cloverfold.Bench;

/// <summary>20,000 sprites of one atlas, all before the camera.</summary>
static class Pictures
{
    const int count = 20_000;

    static readonly Transform[] sprites = new Transform[count];
    static int step;

    [Figure("frame of 20,000 moving sprites, before drawing", 2, "ms")]
    static double MovingFrame() => Build(MoveAll);

    [Figure("frame of 20,000 still sprites, before drawing", 0.05, "ms")]
    static double StillFrame() => Build(() => { });

    [Figure("bytes allocated by 20,000 moving sprites", 0, "B")]
    static double MovingBytes()
    {
        // Called for the scene and as a warm-up; its time is dropped.
        Build(MoveAll);
        return Allocated.ByRun(100, static () =>
        {
            // The movement counts here, unlike in the timed figures.
            MoveAll();
            GameLoop.Frame(0.016f);
        });
    }

    static void MoveAll()
    {
        step++;
        // Sprite 201 in step 1 gets x -9.9 and y -4.2. Each step raises y by 0.1 until it wraps,
        // and the sine shifts the depths against each other, so the order by depth changes too.
        for (int i = 0; i < count; i++)
            sprites[i].LocalPosition = new Vector3(i % 200 * 0.1f - 10, (i * 7 + step) % 100 * 0.1f - 5, i / 200 * 0.3f + MathF.Sin(step * 0.01f + i));
    }

    /// <summary>The time of a frame in milliseconds, without the change that comes before it.</summary>
    static double Build(Action change)
    {
        Drawing.Device = new BlindDevice();
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.Size) = (true, 20);
        camera.Transform.Position = new Vector3(0, 0, -100);
        var atlas = Texture.Create(512, 512);
        var pictures = new Sprite[64];
        for (int i = 0; i < pictures.Length; i++)
            pictures[i] = Sprite.Create(atlas, new Rect(i % 8 * 64, i / 8 * 64, 64, 64), new Vector2(0.5f));
        for (int i = 0; i < count; i++)
        {
            var painter = new SceneObject("sprite").Add<SpritePainter>();
            painter.Sprite = pictures[i % pictures.Length];
            sprites[i] = painter.Transform;
        }
        return Median.Run(1500, () => GameLoop.Frame(0.016f), change) * 1000;
    }
}
