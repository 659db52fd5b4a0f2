namespace Vantor.Engine;

/// <summary>What names in a designer text can refer to, apart from other files.</summary>
sealed class DataScope
{
    /// <summary>The object that became the root of each text in a template, with the innermost text last.</summary>
    public readonly List<(string File, SceneObject Root)> Roots = [];

    /// <summary>The assets that the same file holds under a name.</summary>
    public readonly Dictionary<string, EngineObject> Rows = [];

    /// <summary>The object from which paths in this text start; null outside templates.</summary>
    public SceneObject? RootOf(DataNode node)
    {
        for (int i = Roots.Count - 1; i >= 0; i--)
            if (Roots[i].File == node.File)
                return Roots[i].Root;
        return null;
    }
}
