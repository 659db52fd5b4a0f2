using Info = Vantor.Game.ShopItem.ShopItemInfo;

namespace Vantor.Game;

/// <summary>The rules that order the entries of the shop.</summary>
public static class ShopUtils
{
    /// <summary>Types in the list come first, in its order. As an unsigned number, the -1 of all others is the largest.</summary>
    public static Comparison<Info> PriorityItemsComparer(List<EntityData> priority) =>
        (a, b) => ((uint)priority.IndexOf(a.Data)).CompareTo((uint)priority.IndexOf(b.Data));

    /// <summary>Entries that were shown before keep their order. Any other pair is a tie.</summary>
    public static Comparison<Info> KeptOrderComparer(List<Info> before) => (a, b) =>
    {
        int i = before.FindIndex(entry => entry.Data == a.Data), j = before.FindIndex(entry => entry.Data == b.Data);
        return i < 0 || j < 0 ? 0 : i - j;
    };

    public static int AvailableComparer(Info a, Info b) => (int)a.Buyable.Type - (int)b.Buyable.Type;

    /// <summary>What can be bought comes first; then the level of the next pack decides, and then the id.</summary>
    public static int BaseComparer(Info a, Info b) => Key(a).CompareTo(Key(b));

    /// <summary>
    /// Sorts by the first comparer that tells two entries apart, and keeps ties in their order. It is an insertion sort, because
    /// the library's sort is not stable and may throw on the kept order, which is not transitive.
    /// </summary>
    public static void Sort(List<Info> entries, List<Comparison<Info>> comparers)
    {
        for (var next = 1; next < entries.Count; next++)
            for (var i = next; i > 0 && Compare(entries[i - 1], entries[i]) > 0; i--)
                (entries[i - 1], entries[i]) = (entries[i], entries[i - 1]);

        int Compare(Info a, Info b)
        {
            foreach (var comparer in comparers)
                if (comparer(a, b) is var order and not 0)
                    return order;
            return 0;
        }
    }

    static float Key(Info entry) => entry.Level + entry.Data.ID / 1000f + (entry.Buyable.Type == CanBuyResult.Success ? 0 : 500);
}
