namespace Vantor.Game;

/// <summary>Where the delivery targets are on the map, by the keys of their names.</summary>
public static class DeliveryTargetPosition
{
    static readonly Dictionary<string, Vector3> TagPositions = [];

    public static void Add(string tag, Vector3 position)
    {
        if (!string.IsNullOrWhiteSpace(tag))
            TagPositions[tag] = position;
    }

    /// <summary>Returns zero for an unknown tag.</summary>
    public static Vector3 Get(string tag) => TagPositions.GetValueOrDefault(tag);

    /// <summary>Without tags it returns all positions.</summary>
    public static List<Vector3> GetAll(string[] tags)
    {
        var positions = new List<Vector3>();
        foreach (var (tag, position) in TagPositions)
            if (tags.Length == 0 || Array.IndexOf(tags, tag) >= 0)
                positions.Add(position);
        return positions;
    }
}
