namespace Vantor.SDK;

/// <summary>Gives an entry a template that is loaded when needed.</summary>
public class PileGameObjectData : PileData
{
    [Stored] ContentReference<SceneObject> _object;

    public ContentReference<SceneObject> Object => _object;
}
