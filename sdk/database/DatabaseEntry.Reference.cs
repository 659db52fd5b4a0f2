/*
 * Links to an entry by its id and the class of its database. Reading Entry asks Database for an
 * instance of that class, keeps it and looks the id up there. Assigning an entry takes both parts
 * from it, while text goes through EntryNames, which finds ids without needing the databases
 * loaded.
 */
namespace Vantor.SDK;

public abstract partial class DatabaseEntry
{
    /// <summary>Any reference to an entry.</summary>
    public interface IReference
    {
        int ID { get; set; }
        Type EntryType { get; }
        object Entry { get; set; }
    }

    /// <summary>A reference to an entry of any database. Designers write the class of the database and the entry's name: `CropDatabase/Wheat`.</summary>
    public struct Reference : IReference, IMadeFromText
    {
        TypeSerialized type;
        // The id is stored as its complement, so that a reference that designers omit holds -1, which means none.
        int complement;

        /// <summary>
        /// The complement undoes itself: id 5 is kept as -6 and read back as 5, while a default 0
        /// reads as -1.
        /// </summary>
        int Stored
        {
            readonly get => ~complement;
            set => complement = ~value;
        }

        [NonSerialized]
        Database databaseCached;

        public Database Database
        {
            get
            {
                // A search that finds nothing is repeated at the next read. The result is kept in
                // this struct, so a copy fills only its own cache.
                if (databaseCached == null && type?.Type is { } known)
                    databaseCached = Database.FindInstance(known);
                return databaseCached;
            }
            set
            {
                if (databaseCached == value)
                    return;
                databaseCached = value;
                type = value == null ? null : new TypeSerialized(value.GetType());
            }
        }

        public readonly Type EntryType => type;

        public DatabaseEntry Entry
        {
            get => Database is { } known && known != null ? known[Stored] : null;
            set
            {
                Stored = value == null ? -1 : value.ID;
                Database = value == null ? null : value.Owner;
            }
        }

        /// <summary>For a replaced entry, this is the id of the new one.</summary>
        public int ID
        {
            // Without a database, as after conversion from an int, the stored id comes back
            // without redirection.
            get => Database is { } known && known != null ? known.GetRedirectedID(Stored) : Stored;
            set => Stored = value;
        }

        object IReference.Entry
        {
            get => Entry;
            set
            {
                // Null or an object of another class leaves the reference as it was.
                if (value is DatabaseEntry entry && entry != null)
                    Entry = entry;
            }
        }

        public static implicit operator int(Reference reference) => reference.ID;
        public static implicit operator Reference(int id) => new() { Stored = id };
        public static implicit operator DatabaseEntry(Reference reference) => reference.Entry;
        public static implicit operator Reference(DatabaseEntry entry) => new() { Entry = entry };

        public override string ToString() => Entry is { } entry && entry != null ? entry.ToString() : "null";

        void IMadeFromText.MakeFromText(string text)
        {
            // Only the first slash splits, so `CropDatabase/A/B` looks for the entry `A/B`, and
            // `CropDatabase/17` takes 17 as the id.
            var slash = text.IndexOf('/');
            if (slash < 0)
                throw new FormatException($"'{text}' does not name a database: write its class and the entry, as in CropDatabase/Wheat");
            var database = StoredClasses.Find(text[..slash], typeof(Database), out var problem) ?? throw new FormatException(problem);
            (type, Stored) = (new TypeSerialized(database), EntryNames.Find(database, text[(slash + 1)..]));
        }
    }
}
