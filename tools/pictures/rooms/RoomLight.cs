namespace Cloverfold.Pictures;

/// <summary>The light in a room: a broad warm lamp at the upper left behind the eye, and daylight from all around. Only one layer throws shadows in it.</summary>
sealed class RoomLight
{
    public const int Groups = 9;
    const int KeyCount = 2 * Groups, FillCount = 5 * Groups;
    const float GoldenAngle = 2.399963f;

    static readonly Vector3 key = Vector3.Normalize(new(-0.42f, 0.72f, -0.55f));
    static readonly Vector3 keyColor = new(0.78f, 0.69f, 0.54f), skyColor = new(0.64f, 0.68f, 0.78f), floorColor = new(0.72f, 0.62f, 0.56f);

    readonly RoomCamera camera;
    readonly LightMap[] keys = [], fills = [];
    readonly LightMap? fromBelow;
    readonly float lift;

    public RoomLight(Triangle[] casters, RoomCamera camera)
    {
        this.camera = camera;
        if (casters.Length == 0)
            return;
        var volume = Volume.Around(casters);
        int size = Math.Clamp((int)(volume.Radius * 170), 64, 720);
        (keys, fills, lift) = (new LightMap[KeyCount], new LightMap[FillCount], 3.2f * volume.Radius / size);
        fromBelow = new LightMap(casters, -Vector3.UnitY, volume, size);
        Parallel.For(0, KeyCount + FillCount, i =>
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            if (i < FillCount)
            {
                // The daylight comes from a dome that leans towards the eye.
                float height = (i + 0.5f) / FillCount, reach = MathF.Sqrt(1 - height * height);
                fills[i] = new LightMap(casters, Vector3.Transform(new Vector3(sin * reach, height, cos * reach), Matrix4x4.CreateRotationX(-0.8f)), volume, size / 2);
            }
            else
            {
                float reach = 0.16f * MathF.Sqrt((i - FillCount + 0.5f) / KeyCount);
                keys[i - FillCount] = new LightMap(casters, Vector3.Normalize(key + new Vector3(sin, cos * 0.6f, cos * 0.8f) * reach), volume, size);
            }
        });
    }

    /// <summary>How much of the lamp (x) and of the daylight (y) reaches a point. A group asks a ninth of the lights; no group asks all.</summary>
    public Vector2 SeenFrom(Vector3 point, Vector3 normal, int? group = null)
    {
        if (keys.Length == 0)
            return Vector2.One;
        int first = group ?? 0, step = group == null ? 1 : Groups;
        float lamp = 0, day = 0.001f * Groups / step, all = day;
        Vector3 near = point + normal * lift * 0.7f, far = point + normal * lift * 1.3f;
        for (int i = first; i < KeyCount; i += step)
            lamp += keys[i].Lights(near, lift * 0.5f);
        for (int i = first; i < FillCount; i += step)
            if (Vector3.Dot(normal, fills[i].Direction) is > 0 and var facing)
                (day, all) = (day + facing * fills[i].Lights(far, lift), all + facing);
        return new Vector2(lamp * step / KeyCount, day / all);
    }

    /// <summary>The strength of the layer's shadow on the bare floor or wall.</summary>
    public float ShadowAt(Vector3 point, Vector3 normal)
    {
        // Shadows fade with the distance from what throws them, or they would lie on the neighbouring furniture.
        bool isFloor = normal.Y > 0;
        float reach = isFloor ? 1.25f : 0.5f, lamp = 0, day = 0, all = 0.001f;
        point += normal * 0.002f;
        if (Vector3.Dot(normal, key) > 0)
            foreach (var light in keys)
                lamp += Hidden(light) / KeyCount;
        foreach (var light in fills)
            if (Vector3.Dot(normal, light.Direction) is > 0 and var facing)
                (day, all) = (day + facing * Hidden(light), all + facing);
        float shadow = Math.Clamp(0.3f * lamp + (isFloor ? 0.85f : 0.55f) * day / all - 0.025f, 0, 0.55f);
        return isFloor ? 1 - (1 - shadow) * (1 - 0.5f * ContactAt(point)) : shadow;

        float Hidden(LightMap light) => light.Behind(point) / reach is > 0 and var far ? 1 / (1 + far * far * far) : 0;
    }

    /// <summary>How closely something stands over a point of the floor, from 0 to 1.</summary>
    float ContactAt(Vector3 point)
    {
        const int Samples = 16;
        const float Above = 0.3f;
        float contact = 0;
        for (int i = 0; i < Samples && fromBelow != null; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            float reach = 0.085f * MathF.Sqrt((i + 0.5f) / Samples);
            contact += Math.Clamp(fromBelow.Behind(point + new Vector3(sin * reach, Above, cos * reach)) / Above, 0, 1);
        }
        return MathF.Min(1, 1.5f * contact / Samples);
    }

    public Vector3 Reflect(Surface surface, Vector3 color, Vector3 point, Vector3 normal, Vector2 seen)
    {
        // Full shadows look like stains on a plain wall.
        if (!surface.CastsShadow)
            seen = Vector2.Lerp(seen, Vector2.One, 0.35f);
        float lamp = MathF.Sqrt(MathF.Max(0, Vector3.Dot(normal, key))) * seen.X;
        float open = Beside(point.Y, normal.Y) * Beside(-point.Z, -normal.Z) * Beside(camera.HalfWidth - MathF.Abs(point.X), point.X > 0 ? -normal.X : normal.X);
        var light = keyColor * lamp + Vector3.Lerp(floorColor, skyColor, 0.5f + 0.5f * normal.Y) * (0.32f + 0.78f * seen.Y);
        // The left wall would be dull without the light that the right one throws back.
        light += new Vector3(0.36f, 0.3f, 0.22f) * MathF.Max(0, normal.X) * seen.Y;
        float aside = (point.X + 0.4f) / camera.HalfWidth, above = (point.Y - 1.1f) / camera.Eye.Y, ahead = (point.Z + 0.8f) / camera.Eye.Z;
        light *= open * (1.1f - 0.14f * aside * aside - 0.24f * above * above - 2.2f * ahead * ahead);

        var toEye = Vector3.Normalize(camera.Eye - point);
        if (surface.IsMetal)
        {
            var mirrored = Vector3.Reflect(-toEye, normal);
            float height = mirrored.Y - 0.6f * mirrored.X, gleam = 0.5f + 0.5f * MathF.Sin(height * 5.5f + 2.2f);
            light *= Vector3.Lerp(new Vector3(0.56f, 0.42f, 0.36f), new Vector3(1.2f, 1.25f, 1.5f), 0.6f * gleam + 0.4f * Noise.Step(-0.7f, 0.4f, height));
        }
        // Colours in the shade get richer, not greyer.
        float brightest = MathF.Max(0.02f, MathF.Max(color.X, MathF.Max(color.Y, color.Z)));
        var shaded = color * Vector3.Lerp(Vector3.One, color / brightest, 0.16f * (1 - lamp)) * light;
        var result = Vector3.Lerp(shaded, color * 1.3f, surface.Glow);
        float gloss = surface.IsMetal ? 0.7f : surface.Gloss;
        if (gloss > 0)
            result += keyColor * (1.3f * gloss * MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(key + toEye))), 40) * (0.3f + 0.7f * seen.X));
        return result;
    }

    /// <summary>Corners are darker: a wall at some distance takes light from whatever does not face away from it.</summary>
    static float Beside(float distance, float facingAway)
    {
        float near = 1 / (1 + MathF.Max(0, distance) * 3.5f);
        return 1 - 0.36f * near * near * MathF.Min(1, 1 - facingAway);
    }
}
