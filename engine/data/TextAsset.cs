namespace Vantor.Engine;

/// <summary>A file that the game reads as text, such as a language table.</summary>
[LoadedBy(typeof(Loader), ".csv", ".txt", ".json", ".xml")]
public sealed class TextAsset : EngineObject
{
    public required string Text { get; init; }

    sealed class Loader : IAssetLoader
    {
        public EngineObject Load(AssetFile file) => new TextAsset { ObjectName = file.Name, Text = file.ReadText() };
    }
}
