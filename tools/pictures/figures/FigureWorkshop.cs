namespace Cloverfold.Pictures;

/// <summary>Draws people, animals and vehicles: a strip of frames for each movement and side.</summary>
sealed class FigureWorkshop(string content) : IWorkshop
{
    readonly Kits kits = new(content, "map/kits", "figures/kits", "portraits/parts");

    public string Folder => "figures";
    public string Ending => ".figure";

    public string[] Draw(string text, AtlasText atlas)
    {
        var (figure, name) = (new Figure(Texts.Read(content, text), kits), Path.GetFileNameWithoutExtension(text));
        var strips = new List<(string Name, Mesh[] Frames)>();
        foreach (var move in figure.Moves.Entries)
            if (move.Value.Kind == DataKind.Map && figure.Wants(move.Key!))
                foreach (var (side, degrees) in SidesOf(new PartText(move.Value)))
                    strips.Add(($"{name}-{move.Key}{side}", PoseAll(figure, move.Key!, (int)new PartText(move.Value).Number("frames", 8), degrees)));

        // All frames share one volume, because otherwise the light would flicker from frame to frame.
        var volume = Volume.Around(strips.SelectMany(strip => strip.Frames));
        foreach (var (strip, frames) in strips)
        {
            var drawn = new Drawn[frames.Length];
            for (int i = 0; i < frames.Length; i++)
                drawn[i] = new ModelPainter(frames[i], ModelWorkshop.Cell, volume).Paint();
            atlas.Add(strip, Strip.Join(drawn), ModelWorkshop.PixelsPerUnit(ModelWorkshop.Cell), frames.Length);
        }
        if (figure.Wants("shadow"))
            AddShadow("", 0);
        if (figure.Wants("shadow-turned"))
            AddShadow("-turned", 90);
        return kits.TakeNotes();

        // Shadows do not move. They are never mirrored: the sun stays where it is.
        void AddShadow(string side, float degrees) =>
            atlas.Add($"{name}.shadow{side}", new ModelPainter(figure.Pose("idle", 0, degrees), ModelWorkshop.Cell).PaintShadow(), ModelWorkshop.PixelsPerUnit(ModelWorkshop.Cell / 2));
    }

    static Mesh[] PoseAll(Figure figure, string move, int count, float degrees)
    {
        var frames = new Mesh[count];
        Parallel.For(0, count, i => frames[i] = figure.Pose(move, (float)i / count, degrees));
        return frames;
    }

    /// <summary>From the front they look to the lower right, from the back to the upper left. The game mirrors both for the other two sides.</summary>
    static (string, float)[] SidesOf(PartText move) => (move.Text("sides") ?? "front") switch
    {
        "front" => [("", 0)],
        "both" => [("", 0), ("-back", 180)],
        "eye" => [("", 45)],
        var other => throw move.Problem($"'sides: {other}' is none of front, both and eye"),
    };
}
