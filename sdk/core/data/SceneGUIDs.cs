namespace Vantor.SDK;

/// <summary>
/// Stable names of scene objects for saved games, independent of the objects' own names. Designers write them in the scene
/// data.
/// </summary>
public class SceneGUIDs
{
    const string Key = "guids";

    [Stored] Dictionary<SceneObject, string> pairs = [];

    public static string Get(SceneComponent _component) => _component == null ? null : Get(_component.SceneObject);

    /// <summary>Null when the object has none.</summary>
    public static string Get(SceneObject _object) =>
        _object == null ? null : SceneData.Get<SceneGUIDs>(_object.Scene, Key)?.pairs.GetOrDefault(_object);

    /// <summary>Returns a random identifier made of the characters of URL-safe Base64.</summary>
    public static string Generate(int _characterCount)
    {
        var bytes = new byte[(_characterCount * 6 + 7) / 8];
        Random.Shared.NextBytes(bytes);
        return Convert.ToBase64String(bytes).Replace('+', '-').Replace('/', '_')[.._characterCount];
    }
}
