/*
 * Wraps an integer as a kind of ground, so that map code can compare and store it as a type of its
 * own. Implicit conversions lead both ways between number and tag, and equality, hash and order
 * rest on that number alone. A default tag holds 0 and therefore equals Normal.
 */
namespace Vantor.SDK;

public partial class Node
{
    /// <summary>A type of ground. Numbers without a name are valid too.</summary>
    public struct Tag(int value) : IEnum<int>, IMadeFromText, IEquatable<Tag>
    {
        public static readonly Tag Normal = 0;
        public static readonly Tag Blocked = 1;
        public static readonly Tag Road = 2;
        public static readonly Tag Path = 3;
        public static readonly Tag Sidewalk = 4;
        public static readonly Tag Border = 5;

        [Stored] int value = value;

        public readonly int Value => value;
        public readonly string GetDefinitionLine => value.ToString();

        /// <summary>Throws an InvalidCastException if the value is neither a tag nor a number.</summary>
        public static Tag FromObject(object _value) => _value is Tag tag ? tag
            : ExSystemObject.TryCast(_value, out int number) ? number
            : throw new InvalidCastException($"'{_value}' is no kind of ground.");

        public readonly bool Equals(Tag _other) => value == _other.value;
        public override readonly bool Equals(object _other) => _other is Tag tag && Equals(tag);
        public override readonly int GetHashCode() => value;
        public override readonly string ToString() => IEnumUtilities.GetName(this);
        /// <summary>
        /// Gives 0 for anything that is not a tag, so 0 means equal only between two tags.
        /// </summary>
        public readonly int CompareTo(object _other) => _other is Tag tag ? value.CompareTo(tag.value) : 0;

        /// <summary>
        /// Changes the instance in place, so a caller that boxes the tag must read the result from
        /// that box. Names are tried first; other text such as "7" is parsed as a number and
        /// accepted even if no name belongs to it.
        /// </summary>
        void IMadeFromText.MakeFromText(string text)
        {
            if (IEnumUtilities.GetInfo(typeof(Tag))[text, (object)null] is Tag named)
                value = named.value;
            else if (!int.TryParse(text, out value))
                throw new FormatException($"'{text}' is no kind of ground: {string.Join(", ", IEnumUtilities.GetNames(typeof(Tag)))}");
        }

        public static implicit operator Tag(int _value) => new(_value);
        public static implicit operator int(Tag _tag) => _tag.value;
        public static bool operator ==(Tag _l, Tag _r) => _l.value == _r.value;
        public static bool operator !=(Tag _l, Tag _r) => _l.value != _r.value;
        public static bool operator ==(Tag _l, int _r) => _l.value == _r;
        public static bool operator !=(Tag _l, int _r) => _l.value != _r;
    }
}
