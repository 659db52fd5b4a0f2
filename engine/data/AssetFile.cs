namespace Vantor.Engine;

/// <summary>A file of the content folder, as a loader sees it.</summary>
public sealed class AssetFile
{
    readonly ContentFiles files;

    internal AssetFile(ContentFiles files, string path)
    {
        this.files = files;
        Path = path;
    }

    /// <summary>The path relative to the content folder, with its extension: `interface/panel.png`.</summary>
    public string Path { get; }

    /// <summary>The full path, for libraries that open files themselves.</summary>
    public string FullPath => System.IO.Path.Combine(files.Folder, Path);

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    /// <summary>The extension in lower case, with its dot: `.png`.</summary>
    public string Ending => System.IO.Path.GetExtension(Path).ToLowerInvariant();

    public Stream Open() => File.OpenRead(FullPath);
    public byte[] ReadBytes() => File.ReadAllBytes(FullPath);
    public string ReadText() => File.ReadAllText(FullPath);

    /// <summary>Fills stored fields of the asset from the text beside the file, `panel.png.yaml`, if there is one.</summary>
    public void ApplySettings(EngineObject asset)
    {
        if (files.Tree(Path + ".yaml") is { } settings)
            new DataReader(new DataScope()).ReadFields(asset, settings);
    }
}
