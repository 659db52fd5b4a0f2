namespace Vantor.SDK;

/// <summary>A component that provides other objects, which are returned when the entry is queried for their class.</summary>
public interface IDatabaseComponentContainer
{
    IEnumerable<EngineObject> GetAssets();
}
