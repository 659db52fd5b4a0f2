namespace Cloverfold.Pictures;

/// <summary>Draws grounds: grass as a sheet that joins itself, paths and water as 15 pieces for all shapes.</summary>
sealed class GroundWorkshop(string content, string folder) : IWorkshop
{
    public string Folder => folder;
    public string Ending => ".ground";

    public string[] Draw(string text, AtlasText atlas)
    {
        var ground = new GroundText(Texts.Read(content, text));
        var (painter, name) = (new GroundPainter(ground), Path.GetFileNameWithoutExtension(text));
        if (ground.Kind == "grass") Save(name, GroundPainter.PaintSheet(ModelWorkshop.Cell, painter.GrassAt));
        else
            for (int corners = 1; corners < 16; corners++)
            {
                int own = corners;
                Save($"{name}-{corners}", GroundPainter.Paint(1, ModelWorkshop.Cell, place => ground.Kind == "path" ? painter.PathAt(own, place) : painter.WaterAt(own, place)));
            }
        return [];

        void Save(string piece, Drawn drawn) => atlas.Add(piece, drawn, ModelWorkshop.PixelsPerUnit(ModelWorkshop.Cell));
    }
}
