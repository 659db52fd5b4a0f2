using System.Text;

namespace Vantor.Engine;

/// <summary>Finds what somebody may have meant by a name that does not exist.</summary>
static class NearestNames
{
    const int Most = 3;

    /// <summary>"; did you mean A or B?", or the valid names when none is near and they are few.</summary>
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

    /// <summary>How many letters must be added, dropped or exchanged to get from one word to the other.</summary>
    static int Distance(string a, string b)
    {
        var row = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++)
            row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int above = row[j];
                row[j] = Math.Min(Math.Min(above, row[j - 1]) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1));
                diagonal = above;
            }
        }
        return row[b.Length];
    }
}
