namespace Vantor.Engine;

/// <summary>A handle on a loaded scene; the default one is invalid.</summary>
public readonly struct Scene : IEquatable<Scene>
{
    internal Scene(SceneTree? tree) => Tree = tree;

    internal SceneTree? Tree { get; }

    public string Path => Tree?.Path ?? "";
    public string Name => Tree?.Name ?? "";
    public int BuildIndex => Tree?.BuildIndex ?? -1;

    /// <summary>True if the scene is loaded or loading.</summary>
    public bool IsValid => Tree is not null && SceneTree.All.Contains(Tree);
    public bool IsLoaded => Tree is { IsLoaded: true };
    public bool IsLoading => Tree is { IsLoaded: false } && SceneTree.All.Contains(Tree);

    /// <summary>The objects without a parent, in order.</summary>
    public SceneObject[] Roots => Tree is null ? [] : Tree.Roots.ConvertAll(static root => root.SceneObject).ToArray();

    public bool Equals(Scene other) => Tree == other.Tree;
    public override bool Equals(object? other) => other is Scene scene && Equals(scene);
    public override int GetHashCode() => Tree?.GetHashCode() ?? 0;
    public static bool operator ==(Scene a, Scene b) => a.Equals(b);
    public static bool operator !=(Scene a, Scene b) => !a.Equals(b);
}
