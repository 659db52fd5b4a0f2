namespace Vantor.SDK;

/// <summary>Which scenes are joined by passages.</summary>
[Settings]
public class SceneConnectionSettings : Settings<SceneConnectionSettings>
{
    [Stored] SceneConnection[] connections = [];

    public IEnumerable<string> FindConnected(string scene)
    {
        for (var i = connections.Length - 1; i >= 0; i--)
        {
            if (connections[i].From == scene)
                yield return connections[i].To;
            if (connections[i].To == scene)
                yield return connections[i].From;
        }
    }

    /// <summary>Returns the shortest path, or null if there is none or the scenes are the same.</summary>
    public Path FindPath(string from, string to)
    {
        if (from == to || string.IsNullOrEmpty(from) || string.IsNullOrEmpty(to))
            return null;
        var reachedFrom = new Dictionary<string, string>();
        for (var pending = new List<string> { from }; pending.Count > 0;)
        {
            var sweep = pending;
            pending = [];
            for (var i = sweep.Count - 1; i >= 0; i--)
                foreach (var scene in FindConnected(sweep[i]))
                {
                    if (!reachedFrom.TryAdd(scene, sweep[i]))
                        continue;
                    if (scene == to)
                        return Trace(reachedFrom, from, to);
                    pending.Add(scene);
                }
        }
        return null;
    }

    static Path Trace(Dictionary<string, string> reachedFrom, string from, string to)
    {
        var path = new Path();
        for (var scene = to; scene != from; scene = reachedFrom[scene])
            path.Scenes.Insert(0, scene);
        return path;
    }

    /// <summary>A passage between two scenes, to be used both ways.</summary>
    public class SceneConnection
    {
        [Stored] string from = "", to = "";

        public string From => from;
        public string To => to;
    }

    /// <summary>The scenes on a way, from the first after the start to the goal.</summary>
    public class Path
    {
        public readonly List<string> Scenes = [];
    }
}
