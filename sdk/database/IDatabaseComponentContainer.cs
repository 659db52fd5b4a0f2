namespace Vantor.SDK;

/// <summary>A component that offers other objects: whoever asks the entry for their class gets them.</summary>
public interface IDatabaseComponentContainer
{
    IEnumerable<EngineObject> GetAssets();
}
