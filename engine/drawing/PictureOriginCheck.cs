/*
 * Goes through the lines of all .drawn files and reports the source of each line whose stored hash
 * no longer matches.
 */
namespace Vantor.Engine;

sealed class PictureOriginCheck : ContentCheck
{
    public override string Rule => "Drawn pictures show what their texts say.";

    public override void Run(ContentReport report)
    {
        // A deleted source is reported too, as its sign becomes "gone" instead of a hash.
        var files = AssetStore.Files;
        foreach (var path in files.All)
            if (path.EndsWith(PictureOrigin.Ending, StringComparison.Ordinal))
                foreach (var line in File.ReadLines(Path.Combine(files.Folder, path)))
                    if (PictureOrigin.Parse(line) is var origin && !origin.IsCurrent(files.Folder))
                        report.Add(origin.Text, "its pictures are older than what it says: run tools/pictures/run draw");
    }
}
