namespace Vantor.Engine;

/// <summary>Receives callbacks when its stored fields are read or written. It works on components, assets and plain objects.</summary>
public interface IStored
{
    /// <summary>Called before the stored fields of this object are read for a copy or for writing.</summary>
    void BeforeStored() { }

    /// <summary>Called after a load or a copy has filled all stored fields, and before the first callback.</summary>
    void AfterLoaded();
}
