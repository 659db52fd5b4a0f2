namespace Cloverfold.Pictures;

/// <summary>Paints views of the valley in perspective, for stories and behind talks.</summary>
sealed class VistaWorkshop(string content, string folder) : IWorkshop
{
    const string TextEnding = ".vista";

    public string Folder => folder;
    public string Ending => TextEnding;

    public static IEnumerable<VistaWorkshop> ForAllFolders(string content) =>
        Directory.GetFiles(content, "*" + TextEnding, SearchOption.AllDirectories).Select(file => Path.GetRelativePath(content, Path.GetDirectoryName(file)!).Replace('\\', '/'))
            .Distinct().Order(StringComparer.Ordinal).Select(folder => new VistaWorkshop(content, folder));

    public string[] Draw(string text, AtlasText atlas)
    {
        var name = Path.GetFileNameWithoutExtension(text);
        return Paint(content, Texts.Read(content, text), (layer, drawn, pixelsPerUnit) => atlas.Add(name + layer, drawn, pixelsPerUnit));
    }

    /// <summary>Paints a vista and its layers, whose names begin with a dash. Returns what they were made from.</summary>
    public static string[] Paint(string content, DataNode text, Action<string, Drawn, float> add)
    {
        var kits = new Kits(content, "map/kits", "figures/kits", "portraits/parts", "story/kits");
        var vista = new PartText(text);
        float fine = vista.Number("fine", 1.4f);
        var units = vista.Pairs("size") is [var given] ? given : new Vector2(800, 500);
        var camera = new VistaCamera(vista, new Int2((int)(units.X * fine), (int)(units.Y * fine)));
        var landText = new PartText(vista.Find("land") ?? throw vista.Problem("has no land"));
        var land = new Land(landText);
        landText.ExpectAllRead();

        var random = new Random((int)vista.Number("seed", 7));
        var builder = new VistaBuilder(content, kits, land, random);
        var palette = new Palette(kits).With(vista.Find("colors"));
        var whole = new Mesh();
        whole.Surfaces.AddRange([new Surface { Line = 0 }, new Surface { Line = 0 }]);
        builder.Add(whole, vista.Find("things") ?? throw vista.Problem("has no things"), palette);
        var layers = new List<(string Name, Mesh Mesh)>();
        foreach (var layer in vista.Find("layers")?.Entries ?? [])
        {
            var mesh = new Mesh();
            mesh.Surfaces.AddRange(whole.Surfaces[..2]);
            builder.Add(mesh, layer.Value, palette);
            layers.Add((layer.Key!, mesh));
        }
        // Only what is near throws shadows that can be seen.
        float reach = vista.Number("shadows", 22);
        var casters = whole.Triangles.Concat(layers.SelectMany(layer => layer.Mesh.Triangles)).Where(triangle => Vector3.Distance(triangle.A, camera.Eye) < reach).ToArray();
        var light = new VistaLight(vista, casters, [.. whole.Shines, .. layers.SelectMany(layer => layer.Mesh.Shines)]);
        land.AddTo(whole, camera, VistaPainter.Ground, VistaPainter.Grass);
        // Snow stays on roofs, which are steep, but lets the green of trees show.
        if (vista.Has("snow"))
            foreach (var surface in layers.SelectMany(layer => layer.Mesh.Surfaces).Concat(whole.Surfaces))
                surface.Coat ??= new Coat(Ink.Of(vista, "snow", ""), null, surface.LightDistance > 0.02f ? 0.7f : 0.42f);

        var sun = vista.Pairs("sunplace") is [var place] ? place : camera.PixelOf(light.Sun) is { } pixel ? pixel / camera.Size.Y : new Vector2(light.Sun.X < 0 ? -0.1f : 1.7f, -0.3f);
        var painter = new VistaPainter(camera, land, light, new VistaSky(vista, camera.Horizon / camera.Size.Y, sun));
        var finish = new VistaFinish(vista, sun);
        vista.ExpectAllRead();

        Save("", whole, hasLand: true);
        foreach (var (layer, mesh) in layers)
            Save("-" + layer, mesh, hasLand: false);
        return [.. builder.Texts, .. kits.TakeNotes()];

        void Save(string layer, Mesh mesh, bool hasLand) =>
            add(layer, new Drawn(finish.Apply(painter.Paint(mesh, hasLand), camera, mesh.Shines, isClear: !hasLand), new Int2(camera.Size.X / 2, camera.Size.Y / 2)), 100 * fine);
    }
}
