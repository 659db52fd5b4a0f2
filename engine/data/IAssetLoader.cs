namespace Vantor.Engine;

/// <summary>Makes assets of one class from files such as pictures or sounds; see <see cref="LoadedByAttribute"/>.</summary>
public interface IAssetLoader
{
    /// <summary>The asset, or null with a line in the log when the file is damaged. Keep it cheap: decode when first used.</summary>
    EngineObject? Load(AssetFile file);
}
