namespace Vantor.SDK;

/// <summary>
/// Designer data about a whole scene: named values, and the key under which the saved game stores this scene's state. Each
/// scene has one, and the first one enabled is the main one.
/// </summary>
[UpdateOrder(-1000)]
public class SceneData : SceneComponent
{
    public delegate void SceneDataDelegate(SceneData _data);

    static readonly Dictionary<string, SceneData> scene2data = [];

    [Stored, Description("unique among scenes. Players lose what they did in the scene when it changes")]
    string key = "";

    [Stored, Description("the scene's data for each module, by the module's key")] DataDictionary serializedData = new();

    /// <summary>Raised with the new main instance, or with null.</summary>
    public static event SceneDataDelegate OnInstanceMainChanged;

    public static event SceneDataDelegate OnInstanceEnabled;
    public static event SceneDataDelegate OnInstanceDisabled;

    public static SceneData InstanceMain { get; private set; }

    public string Key => key;

    public static SceneData InstanceGet(Scene _scene) => scene2data.GetOrDefault(_scene.Path);

    public static int InstanceCount() => scene2data.Count;

    public static IReadOnlyCollection<SceneData> InstanceGetAll() => scene2data.Values;

    public static string GetKey(SceneData _data) => _data == null ? null : _data.key;
    public static string GetKey(Scene _scene) => GetKey(InstanceGet(_scene));
    public static string GetKey() => GetKey(InstanceMain);

    /// <summary>The scene of the main one; invalid when there is none.</summary>
    public static Scene GetMainScene() => InstanceMain == null ? default : InstanceMain.SceneObject.Scene;

    /// <summary>Returns the default when the value is missing or has another type.</summary>
    public static T Get<T>(SceneData _data, string _key, T _default = default) =>
        _data != null && _data.serializedData.TryGetValue(_key, out var value) ? ExSystemObject.Cast(value, _default) : _default;

    public static T Get<T>(Scene _scene, string _key, T _default = default) => Get(InstanceGet(_scene), _key, _default);
    public static T Get<T>(string _key, T _default = default) => Get(InstanceMain, _key, _default);

    /// <summary>Keeps the value until the scene is unloaded. False when there is no scene data.</summary>
    public static bool Set(SceneData _data, string _key, object _value)
    {
        if (_data == null)
            return false;
        _data.serializedData[_key] = _value;
        return true;
    }

    public static bool Set(Scene _scene, string _key, object _value) => Set(InstanceGet(_scene), _key, _value);
    public static bool Set(string _key, object _value) => Set(InstanceMain, _key, _value);

    protected override void WhenEnabled()
    {
        if (!scene2data.TryAdd(SceneObject.Scene.Path, this))
        {
            EngineLog.Error($"The scene '{SceneObject.Scene.Path}' has a second SceneData, which is ignored.", this);
            return;
        }
        if (InstanceMain == null)
            SetMain(this);
        OnInstanceEnabled?.Invoke(this);
    }

    protected override void WhenDisabled()
    {
        // An ignored duplicate must not remove the entry of the registered instance.
        if (InstanceGet(SceneObject.Scene) != this)
            return;
        scene2data.Remove(SceneObject.Scene.Path);
        if (InstanceMain == this)
            SetMain(new List<SceneData>(scene2data.Values) is [var next, ..] ? next : null);
        OnInstanceDisabled?.Invoke(this);
    }

    static void SetMain(SceneData data)
    {
        InstanceMain = data;
        OnInstanceMainChanged?.Invoke(data);
    }

    public class DataDictionary : Dictionary<string, object>;
}
