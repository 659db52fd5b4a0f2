namespace Cloverfold.Pictures;

/// <summary>Draws the things on the map from models of solids.</summary>
sealed class ModelWorkshop : IWorkshop
{
    /// <summary>As large as the map is ever shown.</summary>
    public const int Cell = 192;

    const string MapFolder = "map";

    readonly string content;
    readonly Kits kits;

    public ModelWorkshop(string content)
    {
        this.content = content;
        kits = new Kits(content, MapFolder + "/kits");
    }

    public string Folder => MapFolder;
    public string Ending => ".solid";

    /// <summary>A cell is a diamond, as wide as its diagonal.</summary>
    public static float PixelsPerUnit(float cell) => cell / MathF.Sqrt(2);

    public string[] Draw(string text, AtlasText atlas)
    {
        var model = new PartText(Texts.Read(content, text));
        var mesh = Build(content, kits, model, model.Text("faces") == "eye" ? Facing.Eye : Matrix4x4.Identity, out var others);
        // Mountains would fill a texture each at the usual size.
        float cell = model.Number("cell", Cell);
        bool hasShadow = model.Text("faces") != "eye" && model.Text("shadow") != "none";
        var paint = model.Text("paint")?.Split(' ');
        model.ExpectAllRead();

        var (painter, name) = (new ModelPainter(mesh, cell), Path.GetFileNameWithoutExtension(text));
        var drawn = painter.Paint();
        atlas.Add(name, drawn, PixelsPerUnit(cell));
        // The game lays what is painted over the picture, in the colours of each house.
        if (paint != null)
            atlas.Add(name + "-paint", new ModelPainter(Build(content, kits, model, Matrix4x4.Identity, out _, paint), cell).Paint().OnlyChanges(drawn), PixelsPerUnit(cell));
        // Shadows are soft. At their whole size, they would take twice the memory of the things themselves.
        if (hasShadow)
            atlas.Add(name + ".shadow", painter.PaintShadow(), PixelsPerUnit(cell / 2), scale: 0.5f);
        return [.. others, .. kits.TakeNotes()];
    }

    /// <summary>Builds the mesh of a model. The others are texts from which it begins. Colours may be left white.</summary>
    public static Mesh Build(string content, Kits kits, PartText model, in Matrix4x4 place, out string[] others, params string[] white)
    {
        var mesh = new Mesh { Random = new Random((int)model.Number("seed", 7)), Age = model.Number("age", 0) };
        others = [];
        if (model.Text("from") is { } former)
        {
            // An old thing is a new one, faded; its own parts, such as boards and weeds, are fresh.
            others = [$"{MapFolder}/{former}.solid"];
            var other = new PartText(Texts.Read(content, others[0]));
            new ModelBuilder(kits, mesh).Add(other.Find("parts")!, Matrix4x4.Identity, new Palette(kits).With(other.Find("colors")));
            mesh.Age = 0;
        }
        var parts = model.Find("parts") ?? throw model.Problem("has no parts");
        new ModelBuilder(kits, mesh).Add(parts, place, new Palette(kits).With(model.Find("colors")).With(white.Select(color => (color, "F4F4F4"))));
        return mesh;
    }
}
