namespace Vantor.SDK;

/// <summary>
/// A passage to another scene, which may depend on conditions. Finds the passage of the present scene that leads towards a distant one.
/// </summary>
public class SceneConnectionData : SceneComponent
{
    static readonly List<SceneConnectionData> Connections = [];
    static readonly Dictionary<string, List<SceneConnectionData>> Scene2Connections = [];

    [Stored] string sceneNameDefault = "";

    [Stored, Description("the first whose condition holds takes the place of the default")]
    ConditionedScene[] scenes = [];

    /// <summary>A passage appeared or vanished.</summary>
    public static event Action OnChanged;

    /// <summary>Where it leads now.</summary>
    public string SceneName => ExList.Find(scenes, static scene => scene.IsAvailable)?.SceneName ?? sceneNameDefault;

    public static IReadOnlyList<SceneConnectionData> GetConnections(string sceneName) => Scene2Connections.GetOrDefault(sceneName) ?? [];

    /// <summary>The passage to take first on the way to a scene; null when no way leads there.</summary>
    public static SceneConnectionData PathfindNext(string to)
    {
        var path = SceneConnectionSettings.Instance.FindPath(SceneData.GetMainScene().Name, to);
        if (path == null)
            return null;
        var next = path.Scenes[0];
        var passages = GetConnections(next);
        foreach (var passage in passages)
            foreach (var scene in passage.GetAllScenes(onlyAvailable: true))
                if (scene == next)
                    return passage;
        return passages.Count > 0 ? passages[0] : null;
    }

    /// <summary>Returns all scenes that it can lead to, or only the default scene and those whose conditions are true.</summary>
    public IEnumerable<string> GetAllScenes(bool onlyAvailable)
    {
        if (!string.IsNullOrEmpty(sceneNameDefault))
            yield return sceneNameDefault;
        foreach (var scene in scenes)
            if (!string.IsNullOrEmpty(scene.SceneName) && scene.SceneName != sceneNameDefault && (!onlyAvailable || scene.IsAvailable))
                yield return scene.SceneName;
    }

    protected override void WhenEnabled()
    {
        foreach (var scene in scenes)
            scene.Condition?.Init();
        Connections.Add(this);
        foreach (var name in GetAllScenes(onlyAvailable: false))
            Scene2Connections.GetOrNew(name).Add(this);
        OnChanged?.Invoke();
    }

    protected override void WhenDisabled()
    {
        Connections.Remove(this);
        foreach (var name in GetAllScenes(onlyAvailable: false))
            Scene2Connections.GetOrNew(name).Remove(this);
        foreach (var scene in scenes)
            scene.Condition?.DeInit();
        OnChanged?.Invoke();
    }

    /// <summary>A scene to which a passage leads while a condition holds.</summary>
    public class ConditionedScene
    {
        [Description("left out, it is always true")]
        public ICondition Condition;

        public string SceneName = "";

        internal bool IsAvailable => Condition == null || Condition.IsTrue;
    }
}
