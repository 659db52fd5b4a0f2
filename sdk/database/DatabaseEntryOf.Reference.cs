namespace Vantor.SDK;

public abstract partial class DatabaseEntry<TDatabase, TEntry, TSettings>
{
    static TDatabase _database;

    /// <summary>
    /// Stands for an entry in data, saved state and calls: an id, which turns into the entry and back by itself. Designers write the
    /// entry's name.
    /// </summary>
    public new struct Reference : IReference, IEquatable<Reference>, IMadeFromText
    {
        int id;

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
            readonly get => Database is { } known && known != null ? (TEntry)known[id] : null;
            set => id = value == null ? -1 : value.ID;
        }

        /// <summary>Of a replaced entry, the id of the new one.</summary>
        public int ID
        {
            readonly get => Database is { } known && known != null ? known.GetRedirectedID(id) : id;
            set => id = value;
        }

        public readonly Type EntryType => typeof(TEntry);

        object IReference.Entry
        {
            readonly get => Entry;
            set
            {
                if (value is TEntry entry && entry != null)
                    id = entry.ID;
            }
        }

        public static implicit operator int(Reference reference) => reference.ID;
        public static implicit operator Reference(int id) => new() { id = id };
        public static implicit operator TEntry(Reference reference) => reference.Entry;
        public static implicit operator Reference(TEntry entry) => new() { Entry = entry };

        /// <summary>Whether both hold the same id, replaced or not.</summary>
        public readonly bool Equals(Reference other) => id == other.id;

        public override readonly bool Equals(object other) => other is Reference reference && Equals(reference);
        public override readonly int GetHashCode() => id.GetHashCode();
        public override readonly string ToString() => Entry is { } entry && entry != null ? entry.ToString() : "null";

        void IMadeFromText.MakeFromText(string text) => id = EntryNames.Find(typeof(TDatabase), text);
    }
}
