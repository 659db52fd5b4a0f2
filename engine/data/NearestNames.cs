namespace Vantor.Engine;

/// <summary>Suggests similar names for a name that does not exist.</summary>
public static class NearestNames
{
    const int Most = 3;

    /// <summary>Returns "; did you mean A or B?". If no name is similar and there are only a few, lists them all.</summary>
    public static string Hint(string wanted, IEnumerable<string> valid)
    {
        var all = new List<string>(valid);
        var near = new List<(int Distance, string Name)>();
        foreach (var name in all)
        {
            int distance = Distance(wanted.ToLowerInvariant(), name.ToLowerInvariant());
            if (distance <= Math.Max(2, wanted.Length / 3) || (wanted.Length > 3 && name.Contains(wanted, StringComparison.OrdinalIgnoreCase)))
                near.Add((distance, name));
        }
        near.Sort((a, b) => a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : string.CompareOrdinal(a.Name, b.Name));
        if (near.Count > 0)
            return $"; did you mean {Join(near.ConvertAll(item => item.Name), Most)}?";
        all.Sort(StringComparer.Ordinal);
        return all.Count is > 0 and <= 40 ? $"; there are {Join(all, 40)}" : "";
    }

    static string Join(List<string> names, int most)
    {
        var text = new StringBuilder();
        int count = Math.Min(most, names.Count);
        for (int i = 0; i < count; i++)
            text.Append(i == 0 ? "" : i < count - 1 ? ", " : most == Most ? " or " : " and ").Append(names[i]);
        return text.ToString();
    }

    /// <summary>How many letters must be added, dropped, exchanged or swapped to get from one word to the other.</summary>
    static int Distance(string a, string b)
    {
        var steps = new int[a.Length + 1, b.Length + 1];
        for (int i = 0; i <= a.Length; i++)
            for (int j = 0; j <= b.Length; j++)
            {
                if (i == 0 || j == 0)
                {
                    steps[i, j] = i + j;
                    continue;
                }
                int exchanged = steps[i - 1, j - 1] + (a[i - 1] == b[j - 1] ? 0 : 1);
                steps[i, j] = Math.Min(exchanged, Math.Min(steps[i - 1, j], steps[i, j - 1]) + 1);
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                    steps[i, j] = Math.Min(steps[i, j], steps[i - 2, j - 2] + 1);
            }
        return steps[a.Length, b.Length];
    }
}
