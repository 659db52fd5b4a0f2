namespace Vantor.Engine;

sealed class PictureOriginCheck : ContentCheck
{
    public override string Rule => "Drawn pictures show what their texts say.";

    public override void Run(ContentReport report)
    {
        var folders = PictureFolders.Current;
        foreach (var group in folders.Groups)
            foreach (var (name, sprite) in group.Read(folders.Files.Folder).Sprites)
                if (sprite.DrawnFrom.Length > 0 && !PictureOrigin.IsCurrent(sprite.DrawnFrom, folders.Files.Folder))
                    report.Add(group.Settings!, $"the picture '{name}' is older than its text: run tools/pictures/run draw");
    }
}
