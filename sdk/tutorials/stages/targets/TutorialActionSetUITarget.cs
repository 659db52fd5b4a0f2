namespace Vantor.SDK;

/// <summary>Makes the objects at some paths of the scene the interface targets.</summary>
public class TutorialActionSetUITarget : TutorialAction
{
    [Description("paths from a root object of the scene, with or without the scene's name before them")]
    public string[] objectPath = [null];

    public string[] Paths => objectPath;

    /// <summary>The object at each path as the scene is now; null where there is none.</summary>
    public List<SceneObject> Data => [.. objectPath.Select(Find)];

    public static string GetPath(Transform transform) =>
        $"{(transform.Parent == null ? transform.SceneObject.Scene.Name : GetPath(transform.Parent))}/{transform.ObjectName}";

    protected override void Begin()
    {
        UITargets.Clear();
        UITargets.AddRange(Data);
        for (var i = 0; i < objectPath.Length; i++)
            if (UITargets[i] == null)
                EngineLog.Warning($"{ObjectName} finds nothing at '{objectPath[i]}'", this);
        TargetsChanged();
        Complete();
    }

    /// <summary>Returns the object at such a path, or null.</summary>
    public static SceneObject Find(string path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var names = path.Split('/');
        var scenes = SceneStore.Loaded;
        if (scenes.FindIndex(scene => scene.Name == names[0]) is >= 0 and var named)
            return Find(scenes[named], names[1..]);
        for (var i = scenes.Count - 1; i >= 0; i--)
            if (Find(scenes[i], names) is { } found)
                return found;
        return null;
    }

    static SceneObject Find(Scene scene, string[] names)
    {
        var found = names.Length == 0 ? null : Array.Find(scene.Roots, root => root.ObjectName == names[0]);
        if (found == null || names.Length == 1)
            return found;
        return found.Transform.Find(string.Join('/', names[1..])) is { } below ? below.SceneObject : null;
    }
}
