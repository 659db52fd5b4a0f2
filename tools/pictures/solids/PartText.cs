namespace Cloverfold.Pictures;

/// <summary>One part of a model as its text describes it. Lengths are in cells, angles in degrees.</summary>
sealed class PartText(DataNode node)
{
    readonly HashSet<string> read = [];

    public bool Has(string key) => Find(key) != null;

    public string? Text(string key) => Find(key) is { Kind: DataKind.Text } value ? value.Text : null;

    public DataNode? Find(string key)
    {
        // The frames of a figure are posed on several threads.
        lock (read)
            read.Add(key);
        return node.Find(key);
    }

    public float Number(string key, float otherwise) => Numbers(key) is [var number, ..] ? number : otherwise;

    /// <summary>Three numbers; one stands for all three.</summary>
    public Vector3 Vector(string key, Vector3 otherwise = default) => Numbers(key) switch
    {
        [] => otherwise,
        [var all] => new Vector3(all),
        [var x, var y, var z] => new Vector3(x, y, z),
        _ => throw Problem($"'{key}' needs one or three numbers"),
    };

    public Vector2[] Pairs(string key)
    {
        var numbers = Numbers(key);
        var pairs = new Vector2[numbers.Length / 2];
        for (int i = 0; i < pairs.Length; i++)
            pairs[i] = new Vector2(numbers[2 * i], numbers[2 * i + 1]);
        return pairs;
    }

    public Vector3[] Points(string key)
    {
        var numbers = Numbers(key);
        var points = new Vector3[numbers.Length / 3];
        for (int i = 0; i < points.Length; i++)
            points[i] = new Vector3(numbers[3 * i], numbers[3 * i + 1], numbers[3 * i + 2]);
        return points;
    }

    public float[] Numbers(string key)
    {
        if (Text(key) is not { } text)
            return [];
        try
        {
            return Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), word => float.Parse(word, CultureInfo.InvariantCulture));
        }
        catch (FormatException)
        {
            throw Problem($"'{key}: {text}' is no list of numbers");
        }
    }

    public InvalidDataException Problem(string what) => new($"{node}: {what}");

    /// <summary>Call this after building. A key that was never read is reported as a typing error.</summary>
    public void ExpectAllRead()
    {
        foreach (var entry in node.Entries)
            if (!read.Contains(entry.Key!))
                throw Problem($"nothing reads '{entry.Key}' here");
    }
}
