/*
 * Draws a room from its text and puts the pictures into an atlas. Draw first gathers the looks of
 * all layers into one list, paints the shell, and then paints the looks on several threads, each
 * with its own mesh and picture. The kits, the camera and the atlas are shared by those threads.
 * Sorting the atlas and taking the notes come last, when all painting is done.
 */
namespace Cloverfold.Pictures;

/// <summary>Draws all pictures of one room of Clover House: its shell, each layer in each look, and the icons of the looks.</summary>
sealed class RoomWorkshop(string content, string room) : IWorkshop
{
    public const string Worn = "worn", TextEnding = ".interior";
    /// <summary>
    /// With a room height of 720 units, the pictures are 960 pixels high.
    /// </summary>
    const float PixelsPerUnit = 4f / 3;

    // The shell shows only for a moment, while a floor or a wall is exchanged.
    const float ShellPixelsPerUnit = 0.5f;

    public string Folder => "rooms/" + room;
    public string Ending => TextEnding;

    public static IEnumerable<RoomWorkshop> ForAllRooms(string content) =>
        Directory.GetFiles(Path.Combine(content, "rooms"), "*" + TextEnding, SearchOption.AllDirectories).Select(file => new RoomWorkshop(content, Path.GetFileNameWithoutExtension(file)));

    /// <summary>
    /// A room's text has the same name as the folder it lies in.
    /// </summary>
    public static string TextOf(string room) => $"rooms/{room}/{room}{TextEnding}";

    public string[] Draw(string text, AtlasText atlas)
    {
        var kits = new Kits(content, "rooms/kits");
        var interior = new PartText(Texts.Read(content, text));
        var camera = RoomCamera.Read(interior, PixelsPerUnit);
        // Looks of one layer share the same layer text, which holds the settings for shadow and
        // icon.
        var looks = new List<(string Layer, string Name, PartText Text, DataNode Look)>();
        foreach (var layer in (interior.Find("layers") ?? throw interior.Problem("has no layers")).Entries)
        {
            var layerText = new PartText(layer.Value);
            foreach (var look in (layerText.Find("looks") ?? throw layerText.Problem("has no looks")).Entries)
                looks.Add((layer.Key!, look.Key!, layerText, look.Value));
        }
        using (var shell = new LayerPicture(Build(interior.Find("shell") ?? throw interior.Problem("has no shell"), 0), RoomCamera.Read(interior, ShellPixelsPerUnit)))
            atlas.Add("shell", shell.Paint(shadow: 0), ShellPixelsPerUnit);
        interior.ExpectAllRead();

        try
        {
            Parallel.ForEach(looks, new ParallelOptions { MaxDegreeOfParallelism = 4 }, look =>
            {
                using var picture = new LayerPicture(Build(look.Look, look.Name == Worn ? 0.8f : 0), camera);
                atlas.Add($"{look.Layer}-{look.Name}", picture.Paint(look.Text.Number("shadow", 1)), PixelsPerUnit);
                // The icon key is asked for before the name is compared, so it is read for worn
                // looks too.
                if (look.Text.Text("icon") != "none" && look.Name != Worn)
                    atlas.Add($"icon-{look.Layer}-{look.Name}", picture.PaintIcon(SampleOf(look.Text, camera)), 1);
                look.Text.ExpectAllRead();
            });
        }
        catch (AggregateException e) when (e.InnerException is InvalidDataException problem)
        {
            // Parallel.ForEach wraps what its threads throw. This hands the caller the plain
            // problem with the text, while other failures stay wrapped.
            throw problem;
        }
        // The threads finish in no fixed order, so the pictures are sorted afterwards.
        atlas.SortAdded();
        return kits.TakeNotes();

        Mesh Build(DataNode parts, float age)
        {
            var mesh = new Mesh { IsIndoors = true };
            new ModelBuilder(kits, mesh).Add(parts, Matrix4x4.Identity, new Palette(kits));
            // The painter ages the colours, so that prints fade too.
            mesh.Age = age;
            return mesh;
        }
    }

    /// <summary>The square around a point of the room that the icons of a layer show.</summary>
    static SKRect? SampleOf(PartText layer, RoomCamera camera)
    {
        // Only four numbers give a square. Otherwise PaintIcon gets null.
        if (layer.Numbers("icon") is not [var x, var y, var z, var metres])
            return null;
        var middle = camera.Project(new Vector3(x, y, z));
        // Projected z is the pixels of a metre at that depth: half a metre at 200 pixels per metre
        // gives a side of 100 pixels.
        float side = metres * middle.Z;
        return SKRect.Create(middle.X - side / 2, middle.Y - side / 2, side, side);
    }
}
