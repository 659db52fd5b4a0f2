namespace Vantor.Engine;

/// <summary>A sort key together with the index of its unit.</summary>
struct SortEntry(ulong key, int index)
{
    const int FewEntries = 48;

    public ulong Key = key;
    public int Index = index;

    /// <summary>Makes a key that sorts by layer, then by order, then by depth with the farthest first.</summary>
    /// <param name="depth">The distance along the sorting axis. Differences below a thousandth are rounding errors and are ignored.</param>
    public static ulong MakeKey(int layer, int order, float depth)
    {
        uint nearness = (uint)Math.Clamp(MathF.Round(depth * -1024) + (1 << 23), 0, (1 << 24) - 1);
        return (ulong)(byte)(layer + 128) << 56 | (ulong)((uint)order ^ 0x80000000) << 24 | nearness;
    }

    /// <summary>A stable sort by key. It needs a spare span of the same length, and the returned span may be that one.</summary>
    public static Span<SortEntry> Sort(Span<SortEntry> entries, Span<SortEntry> spare)
    {
        int at = 1;
        while (at < entries.Length && entries[at - 1].Key <= entries[at].Key)
            at++;
        if (at >= entries.Length)
            return entries;
        if (entries.Length > FewEntries)
            return SortByBytes(entries, spare);
        for (; at < entries.Length; at++)
        {
            var entry = entries[at];
            int to = at;
            for (; to > 0 && entries[to - 1].Key > entry.Key; to--)
                entries[to] = entries[to - 1];
            entries[to] = entry;
        }
        return entries;
    }

    static Span<SortEntry> SortByBytes(Span<SortEntry> entries, Span<SortEntry> spare)
    {
        ulong all = ulong.MaxValue, any = 0;
        foreach (ref readonly var entry in entries)
            (all, any) = (all & entry.Key, any | entry.Key);
        ulong differing = all ^ any;
        Span<int> starts = stackalloc int[256];
        for (int shift = 0; shift < 64; shift += 8)
        {
            if ((byte)(differing >> shift) == 0)
                continue;
            starts.Clear();
            foreach (ref readonly var entry in entries)
                starts[(byte)(entry.Key >> shift)]++;
            int next = 0;
            foreach (ref int start in starts)
                (start, next) = (next, next + start);
            foreach (ref readonly var entry in entries)
                spare[starts[(byte)(entry.Key >> shift)]++] = entry;
            var sorted = spare;
            spare = entries;
            entries = sorted;
        }
        return entries;
    }
}
