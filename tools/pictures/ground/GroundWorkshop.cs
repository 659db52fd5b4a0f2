namespace Cloverfold.Pictures;

/// <summary>Draws grounds: grass as one piece of 4 × 4 cells, paths and water as 15 pieces for all shapes.</summary>
sealed class GroundWorkshop(string content) : IWorkshop
{
    public string Folder => "map/ground";
    public string Ending => ".ground";

    public void Draw(string text, AtlasText atlas)
    {
        var ground = new GroundText(Texts.Read(content, text));
        var (painter, name, origin) = (new GroundPainter(ground), Path.GetFileNameWithoutExtension(text), PictureOrigin.Of([text], content));
        if (ground.Kind == "grass") Add(name, GroundPainter.Period, painter.GrassAt);
        else
            for (int corners = 1; corners < 16; corners++)
            {
                int own = corners;
                Add($"{name}-{corners}", 1, place => ground.Kind == "path" ? painter.PathAt(own, place) : painter.WaterAt(own, place));
            }

        void Add(string piece, int cells, Func<Vector2, Vector4> colorAt) =>
            atlas.Add(piece, GroundPainter.Paint(cells, ModelWorkshop.Cell, colorAt), ModelWorkshop.PixelsPerUnit(ModelWorkshop.Cell), origin);
    }
}
