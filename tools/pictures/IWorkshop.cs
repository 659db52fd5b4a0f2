namespace Cloverfold.Pictures;

/// <summary>Makes one kind of picture from the texts of one content folder.</summary>
interface IWorkshop
{
    /// <summary>Below the content folder, like all paths here.</summary>
    string Folder { get; }

    /// <summary>The ending of its texts.</summary>
    string Ending { get; }

    /// <summary>Draws what a text says and puts the pictures into the atlas.</summary>
    void Draw(string text, AtlasText atlas);
}
