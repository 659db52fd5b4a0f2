using System.Runtime.InteropServices;

namespace Vantor.Engine;

/// <summary>The objects of one loaded scene. What belongs to no tree sleeps: templates, and trees still being made.</summary>
sealed class SceneTree
{
    /// <summary>All trees whose objects live, the kept one first.</summary>
    public static readonly List<SceneTree> All = [];

    /// <summary>Holds what outlives scene changes.</summary>
    public static readonly SceneTree Kept = new("");

    /// <summary>Receives new objects without a parent.</summary>
    public static SceneTree Active = new("");

    /// <summary>Changes whenever any tree changes its shape or activity, so that others can keep what they derive.</summary>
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

    /// <summary>Takes the sleeping roots of a loaded scene in and wakes them all in one activation.</summary>
    public void Add(List<SceneObject> roots)
    {
        FrameTime.MarkSceneLoad();
        foreach (var root in roots) root.Transform.EnterTree(this);
        Activation.TurnOn(CollectionsMarshal.AsSpan(roots));
    }

    /// <summary>Disables and destroys everything in here, at once.</summary>
    public void Unload()
    {
        IsLoaded = false;
        while (Roots.Count > 0)
        {
            var roots = new SceneObject[Roots.Count];
            for (int i = 0; i < roots.Length; i++) roots[i] = Roots[i].SceneObject;
            Activation.Destroy(roots);
            foreach (var root in roots) root.Transform.LeaveSiblings();
        }
        All.Remove(this);
    }
}
