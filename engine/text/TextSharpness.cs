namespace Vantor.Engine;

/// <summary>
/// Keeps a text sharp by choosing the glyph size for its resting size on the screen and aligning it to whole pixels. While the text or the view is
/// moving, the glyphs are only scaled.
/// </summary>
sealed class TextSharpness(Text text)
{
    const float RestTime = 0.1f;

    /// <summary>A lower limit for texts in the world, which may start tiny while they pop up.</summary>
    const float LeastPixelsInWorld = 0.6f;

    static readonly List<TextSharpness> restless = [], inWorld = [];
    static (uint Place, float Size, int Height) view;

    float seen;
    double changedAt;
    bool isWaiting;

    /// <summary>The screen pixels per text unit for which the glyphs are rendered.</summary>
    public float Pixels { get; private set; }

    /// <summary>Called before the text's glyphs are chosen.</summary>
    public void Begin()
    {
        if (text.Canvas is not { } canvas)
            return;
        bool isInWorld = canvas.Root.Mode == CanvasMode.World;
        if (isInWorld && !inWorld.Contains(this))
            inWorld.Add(this);
        // A text that pops up starts tiny, so until it rests it is assumed to end at full size.
        if (Pixels == 0)
            Pixels = isInWorld ? Math.Max(Measure(), LeastPixelsInWorld) : canvas.Scale;
    }

    public void End() => inWorld.Remove(this);

    /// <summary>Returns the text's world matrix, with its origin aligned to a whole pixel.</summary>
    public Matrix4x4 Place()
    {
        Matrix4x4 place = text.Transform.LocalToWorld;
        Camera? camera = View;
        float world = PixelsOfWorldUnit(camera, place.Translation), now = HeightOf(place) * world;
        if (MathF.Abs(now - Pixels) > Pixels * 0.002f)
        {
            Wait(now);
            return place;
        }
        (Vector3 right, Vector3 up) = camera != null ? (camera.Transform.Right, camera.Transform.Up) : (Vector3.UnitX, Vector3.UnitY);
        var along = new Vector3(place.M11, place.M12, place.M13);
        bool isUpright = MathF.Abs(Vector3.Dot(along, right)) > 0.9999f * along.Length();
        if (!isUpright || world <= 0)
            return place;
        Vector3 pixel = camera != null ? camera.WorldToScreen(place.Translation) : place.Translation;
        place.Translation += (right * (MathF.Round(pixel.X) - pixel.X) + up * (MathF.Round(pixel.Y) - pixel.Y)) / world;
        return place;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start() => GameLoop.Add(FramePhase.Layout, 0, SharpenRested);

    static void SharpenRested()
    {
        // Texts in the world do not move with the camera, but their size in pixels may change.
        if (inWorld.Count > 0 && Camera.Main is { } camera && (camera.Transform.WorldStamp, camera.Size, camera.PixelHeight) is var now && now != view)
        {
            view = now;
            foreach (TextSharpness one in inWorld)
                one.Wait(one.Measure());
        }
        for (int i = restless.Count - 1; i >= 0; i--)
            if (restless[i].IsDone())
                restless.RemoveAt(i);
    }

    /// <summary>Rebuilds the text once it is at rest. Returns true when it needs no further checks.</summary>
    bool IsDone()
    {
        float now = text != null && text.IsActiveAndEnabled ? Measure() : 0;
        if (now > 0 && now != seen)
            (seen, changedAt) = (now, FrameTime.ExactRealNow);
        if (now > 0 && FrameTime.ExactRealNow - changedAt < RestTime)
            return false;
        isWaiting = false;
        if (now <= 0)
            return true;
        Pixels = now;
        text!.MarkVertices();
        return true;
    }

    void Wait(float now)
    {
        (seen, changedAt) = (now, FrameTime.ExactRealNow);
        if (isWaiting)
            return;
        isWaiting = true;
        restless.Add(this);
    }

    Camera? View => text.Canvas is { } canvas ? canvas.ViewCamera : null;

    float Measure()
    {
        Matrix4x4 place = text.Transform.LocalToWorld;
        return HeightOf(place) * PixelsOfWorldUnit(View, place.Translation);
    }

    static float HeightOf(in Matrix4x4 place) => new Vector3(place.M21, place.M22, place.M23).Length();

    static float PixelsOfWorldUnit(Camera? camera, Vector3 point)
    {
        if (camera == null)
            return 1;
        float half = camera.Orthographic ? camera.Size
            : MathF.Tan(camera.FieldOfView * MathF.PI / 360) * Vector3.Dot(point - camera.Transform.Position, camera.Transform.Forward);
        return half > 0 ? camera.PixelHeight / (2 * half) : 0;
    }
}
