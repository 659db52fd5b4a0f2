namespace Vantor.SDK;

public abstract partial class DatabaseEntry<TDatabase, TEntry, TSettings>
{
    static TDatabase _database;

    /// <summary>
    /// A reference to an entry, for data, saved state and calls. It holds an id and converts implicitly to and from the entry. Designers write the
    /// entry's name.
    /// </summary>
    public new struct Reference : IReference, IEquatable<Reference>, IMadeFromText
    {
        // The id is stored as its complement, so that a reference that designers omit holds -1, which means none.
        [Description("the bitwise complement of the id, so that the default means no entry")] int complement;

        int Stored
        {
            readonly get => ~complement;
            set => complement = ~value;
        }

        public static TDatabase Database
        {
            get
            {
                if (_database == null)
                    _database = SDK.Database.FindInstance(typeof(TDatabase)) as TDatabase;
                return _database;
            }
        }

        public TEntry Entry
        {
            readonly get => Database is { } known && known != null ? (TEntry)known[Stored] : null;
            set => Stored = value == null ? -1 : value.ID;
        }

        /// <summary>For a replaced entry, this is the id of the new one.</summary>
        public int ID
        {
            readonly get => Database is { } known && known != null ? known.GetRedirectedID(Stored) : Stored;
            set => Stored = value;
        }

        public readonly Type EntryType => typeof(TEntry);

        object IReference.Entry
        {
            readonly get => Entry;
            set
            {
                if (value is TEntry entry && entry != null)
                    Stored = entry.ID;
            }
        }

        public static implicit operator int(Reference reference) => reference.ID;
        public static implicit operator Reference(int id) => new() { Stored = id };
        public static implicit operator TEntry(Reference reference) => reference.Entry;
        public static implicit operator Reference(TEntry entry) => new() { Entry = entry };

        /// <summary>Compares the stored ids, without following replacements.</summary>
        public readonly bool Equals(Reference other) => complement == other.complement;

        public override readonly bool Equals(object other) => other is Reference reference && Equals(reference);
        public override readonly int GetHashCode() => complement.GetHashCode();
        public override readonly string ToString() => Entry is { } entry && entry != null ? entry.ToString() : "null";

        void IMadeFromText.MakeFromText(string text) => Stored = EntryNames.Find(typeof(TDatabase), text);
    }
}
