namespace Vantor.SDK;

/// <summary>Base of services that are plugged into the game as an asset in the folder "Plugins".</summary>
public abstract class ScriptablePlugin : DataAsset, IDisposable
{
    /// <summary>After the first profile has been loaded.</summary>
    public abstract void Initialize();

    public virtual void Dispose() { }
}
