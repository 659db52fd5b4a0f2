using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>
/// The objects of one loaded scene. No callbacks run on objects outside any tree, such as templates and objects that are still being built.
/// </summary>
sealed class SceneTree
{
    /// <summary>All live trees, starting with the one that survives scene changes.</summary>
    public static readonly List<SceneTree> All = [];

    /// <summary>Holds what outlives scene changes.</summary>
    public static readonly SceneTree Kept = new("");

    /// <summary>Receives new objects without a parent.</summary>
    public static SceneTree Active = new("");

    /// <summary>Changes whenever the structure or activity of any tree changes, so that other code can cache what it derives from the trees.</summary>
    public static int Stamp;

    public readonly List<Transform> Roots = [];

    public SceneTree(string path)
    {
        Path = path;
        All.Add(this);
    }

    public string Path { get; }
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);
    public int BuildIndex { get; init; } = -1;
    public bool IsLoaded { get; set; } = true;

    /// <summary>Adds the roots of a loaded scene and activates them all in one pass.</summary>
    public void Add(List<SceneObject> roots)
    {
        FrameTime.MarkSceneLoad();
        foreach (var root in roots)
            root.Transform.EnterTree(this);
        Activation.TurnOn(CollectionsMarshal.AsSpan(roots));
    }

    /// <summary>Disables and destroys everything in here, at once.</summary>
    public void Unload()
    {
        IsLoaded = false;
        while (Roots.Count > 0)
        {
            var roots = new SceneObject[Roots.Count];
            for (int i = 0; i < roots.Length; i++)
                roots[i] = Roots[i].SceneObject;
            Activation.Destroy(roots);
            foreach (var root in roots)
                root.Transform.LeaveSiblings();
        }
        All.Remove(this);
    }
}
