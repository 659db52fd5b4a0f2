namespace Vantor.Engine;

/// <summary>Receives callbacks when its stored fields are read or written. It works on components, assets and plain objects.</summary>
public interface IStored
{
    /// <summary>Before the stored fields are read from this object: it is about to be copied or written.</summary>
    void BeforeStored();

    /// <summary>After all stored fields were filled, by a load or a copy, and before the first callback.</summary>
    void AfterLoaded();
}
