/*
 * Holds a rarity as a bare index, so comparing and hashing need no database. Only the conversions
 * from and to a tag name read ItemDatabase.Instance, at each call, so the name depends on the
 * database current then.
 */
namespace Vantor.SDK;

/// <summary>A position in <see cref="ItemDatabase.RarityTags"/>. A higher one is rarer.</summary>
public struct Rarity : IEquatable<Rarity>, IComparable<Rarity>
{
    [Stored] int value;

    /// <summary>
    /// The index is stored unchecked, even if negative or past the last rarity.
    /// </summary>
    public Rarity(int index) => value = index;

    /// <summary>A name that is no rarity tag gives the lowest rarity.</summary>
    public Rarity(string tag)
    {
        var database = ItemDatabase.Instance;
        // Looks up the name's position in Tags, then that position in RarityTags. With Tags ["",
        // "a", "b"] and RarityTags [1, 2], "b" gives 2, then 1. A miss gives -1, which becomes 0.
        value = database == null ? 0 : Math.Max(Array.IndexOf(database.RarityTags, Array.IndexOf(database.Tags, tag)), 0);
    }

    public readonly int RarityIndex => value;
    public readonly string RarityName => ToString();

    public static implicit operator int(Rarity rarity) => rarity.value;
    public static implicit operator Rarity(int index) => new(index);
    public static explicit operator string(Rarity rarity) => rarity.ToString();
    public static explicit operator Rarity(string tag) => new(tag);

    public readonly bool Equals(Rarity other) => value == other.value;
    public readonly int CompareTo(Rarity other) => value.CompareTo(other.value);

    public override readonly bool Equals(object obj) => obj is Rarity other && Equals(other);
    public override readonly int GetHashCode() => value;

    public override readonly string ToString()
    {
        var database = ItemDatabase.Instance;
        if (database == null)
            return "ItemDatabase not found";
        return database.Tags.Length == 0 ? database.ObjectName : database.Tags[database.RarityTags.GetClamped(value)];
    }
}
