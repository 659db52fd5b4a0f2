/*
 * Reads one text, lets its kind choose the painter's method, and adds the result to the atlas
 * under the text's file name, with the pivot in the middle.
 */
namespace Cloverfold.Pictures;

/// <summary>Draws the repeating pictures from which the game lays grass, lanes and water.</summary>
sealed class GroundWorkshop(string content) : IWorkshop
{
    public string Folder => "map/ground";
    public string Ending => ".ground";

    public string[] Draw(string text, AtlasText atlas)
    {
        var ground = new GroundText(Texts.Read(content, text));
        var painter = new GroundPainter(ground);
        // A missing kind ends in the same error as an unknown one.
        var picture = ground.Kind switch
        {
            "grass" => painter.PaintGrass(),
            "earth" => painter.PaintEarth(),
            "cobbles" => painter.PaintCobbles(),
            "waves" => GroundPainter.PaintWaves(),
            _ => throw ground.Missing("kind: grass, earth, cobbles or waves"),
        };
        atlas.Add(Path.GetFileNameWithoutExtension(text), new Drawn(picture, new Int2(picture.Width / 2, picture.Height / 2)), ModelWorkshop.PixelsPerUnit(ModelWorkshop.Cell));
        // No kits are used here, so there are no notes to hand on.
        return [];
    }
}
