namespace Cloverfold.Pictures;

/// <summary>Makes the small pictures of a room, worn and finished, that the game shows without loading the room's atlas.</summary>
sealed class CoverWorkshop(string content) : IWorkshop
{
    const int Width = 640, Height = 360;

    public string Folder => "rooms/covers";
    public string Ending => ".cover";

    public string[] Draw(string text, AtlasText atlas)
    {
        var cover = new PartText(Texts.Read(content, text));
        var room = Path.GetFileNameWithoutExtension(text);
        var view = new RoomView(content, room);
        Add(room, cover.Text("mix") ?? throw cover.Problem("has no mix"));
        Add($"{room}-{RoomWorkshop.Worn}", "0");
        // This file changes whenever the room is drawn from other texts.
        return [$"rooms/{room}/{room}{PictureOrigin.Ending}"];

        void Add(string name, string mix)
        {
            using var picture = LayerPicture.NewBitmap(Width, Height);
            using var canvas = new SKCanvas(picture);
            canvas.Translate(Width / 2f, Height / 2f);
            canvas.Scale((float)Height / RoomCamera.Height);
            view.Draw(canvas, mix);
            atlas.Add(name, new Drawn(picture, new Int2(Width / 2, Height / 2)), 1);
        }
    }
}
