namespace Cloverfold.Pictures;

/// <summary>Makes one kind of picture from the texts of one content folder.</summary>
interface IWorkshop
{
    /// <summary>Below the content folder, like all paths here.</summary>
    string Folder { get; }

    /// <summary>The file extension of its source texts.</summary>
    string Ending { get; }

    /// <summary>
    /// Adds the pictures of a text to the atlas. Returns its dependencies: the paths of other texts, optionally with `#` and the names of entries.
    /// </summary>
    string[] Draw(string text, AtlasText atlas);
}
