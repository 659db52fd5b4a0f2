/*
 * Turns the entries of a vista's text into meshes that stand on the land. For each entry, Add
 * builds or picks a mesh, finds a place for each copy, lifts it to the ground and adds it, scaled,
 * turned and toned, to the caller's mesh. Models are built once per name and kept for later
 * entries, while parts and figures are built anew for each entry. Names of texts gather on the
 * way, so Texts is complete only after the last Add.
 */
namespace Cloverfold.Pictures;

/// <summary>Puts the things of a vista on its land: models of the map, figures, and parts of its own.</summary>
sealed class VistaBuilder(string content, Kits kits, Land land, Random random)
{
    readonly Dictionary<string, Mesh> made = [];
    readonly SortedSet<string> texts = new(StringComparer.Ordinal);

    /// <summary>The texts of the models and figures that were used.</summary>
    public IEnumerable<string> Texts => texts;

    public void Add(Mesh mesh, DataNode things, Palette palette)
    {
        foreach (var entry in things.Entries)
        {
            var thing = new PartText(entry.Value);
            // The layer is not used here, but its key has to be read before ExpectAllRead runs.
            thing.Text("layer");
            string[] names = (thing.Text("model") ?? "").Split(' ');
            var own = thing.Find("parts") is { } parts ? BuildParts(parts, palette) : thing.Text("figure") is { } figure ? BuildFigure(figure, thing) : null;
            var over = thing.Numbers("over");
            float scale = thing.Number("scale", 1), vary = thing.Number("vary", 0), turn = thing.Number("rot", 0), spin = thing.Number("spin", over.Length > 0 ? 180 : 0), tone = thing.Number("tone", 0);
            var tilt = thing.Vector("tilt") * (MathF.PI / 180);
            int count = (int)thing.Number("n", 1);
            for (int i = 0, misses = 0; i < count; i++)
            {
                var place = over is [var left, var near, var right, var far] ? new Vector3(Between(left, right), 0, Between(near, far)) : PlaceOf(thing);
                // A bare or flooded place is drawn again: i-- takes back the loop's step, so the
                // count still comes out. After 400 misses in one entry, places are taken as they
                // fall, which keeps the loop finite where the land has no room.
                if (over.Length > 0 && (land.BareAt(place.X, place.Z) > 0.1f || land.HasWater && land.HeightAt(place.X, place.Z) < land.Water) && misses++ < 400)
                {
                    i--;
                    continue;
                }
                place.Y += land.HeightAt(place.X, place.Z);
                // A name written twice in the list comes up twice as often.
                var name = names[random.Next(names.Length)];
                // The leftmost matrix works first: scale, tilt about z and x, turn about y, then
                // the move. A scale of 2 with a vary of 0.1 gives 1.8 to 2.2.
                mesh.Add(own ?? BuildModel(name, thing), Matrix4x4.CreateScale(scale * (1 + Between(-vary, vary))) * Matrix4x4.CreateRotationZ(tilt.Z) * Matrix4x4.CreateRotationX(tilt.X)
                    * Matrix4x4.CreateRotationY((turn + Between(-spin, spin)) * MathF.PI / 180 + tilt.Y) * Matrix4x4.CreateTranslation(place), 1 + Between(-tone, tone));
            }
            thing.ExpectAllRead();
        }
    }

    /// <summary>Two numbers are a place on the ground; the middle one of three is the height above it.</summary>
    static Vector3 PlaceOf(PartText thing) => thing.Numbers("at") is [var x, var z] ? new Vector3(x, 0, z) : thing.Vector("at");

    float Between(float low, float high) => low + (high - low) * random.NextSingle();

    Mesh BuildParts(DataNode parts, Palette palette)
    {
        var mesh = new Mesh { IsIndoors = true };
        new ModelBuilder(kits, mesh).Add(parts, Matrix4x4.Identity, palette);
        return mesh;
    }

    Mesh BuildModel(string name, PartText thing)
    {
        if (made.TryGetValue(name, out var mesh))
            return mesh;
        var text = $"map/{name}.solid";
        if (!File.Exists(Path.Combine(content, text)))
            throw thing.Problem($"there is no {text}");
        texts.Add(text);
        made[name] = mesh = ModelWorkshop.Build(content, kits, new PartText(Pictures.Texts.Read(content, text)), Matrix4x4.Identity, out var others);
        texts.UnionWith(others);
        return mesh;
    }

    Mesh BuildFigure(string name, PartText thing)
    {
        var text = $"figures/{name}.figure";
        texts.Add(text);
        return new Figure(Pictures.Texts.Read(content, text), kits).Pose(thing.Text("move") ?? "idle", thing.Number("time", 0), 0);
    }
}
