/*
 * Stores only a legacy id and looks the entry up in the piles at each read. The setters change
 * just that number. Comparison, hashing and outgoing conversions use what the lookup finds.
 */
namespace Vantor.SDK;

public abstract partial class LegacyPileAspect<TAspect, TFolderSettings>
{
    /// <summary>A reference to an entry by its legacy id. For a replaced entry it returns the new one.</summary>
    public struct Reference : DatabaseEntry.IReference, IEquatable<Reference>
    {
        int id;

        public readonly Type EntryType => typeof(TAspect);

        public TAspect Entry
        {
            readonly get => Pile.GetAspect<TAspect>(id);
            set => id = Exists(value) ? value.ID : -1;
        }

        /// <summary>-1 when there is no such entry.</summary>
        public int ID
        {
            // With 7 stored and no entry for it, this reads -1, but 7 is kept and can resolve
            // later.
            readonly get => Entry?.ID ?? -1;
            set => id = value;
        }

        public readonly string name => Entry?.name;

        object DatabaseEntry.IReference.Entry
        {
            readonly get => Entry;
            set
            {
                // Null or an object of another class changes nothing here, while null set through
                // the typed Entry stores -1.
                if (value is TAspect aspect)
                    Entry = aspect;
            }
        }

        public static implicit operator int(Reference reference) => reference.ID;
        public static implicit operator Reference(int id) => new() { id = id };
        public static implicit operator TAspect(Reference reference) => reference.Entry;
        public static implicit operator Reference(TAspect aspect) => new() { Entry = aspect };
        public static implicit operator bool(Reference reference) => Exists(reference.Entry);
        public static implicit operator EngineObject(Reference reference) => reference.Entry;

        public static bool operator ==(Reference a, Reference b) => a.Equals(b);
        public static bool operator !=(Reference a, Reference b) => !a.Equals(b);

        /// <summary>
        /// References storing 7 and 8 are equal when neither finds an entry, as both read -1.
        /// </summary>
        public readonly bool Equals(Reference other) => ID == other.ID;
        public override readonly bool Equals(object other) => other is Reference reference && Equals(reference);
        /// <summary>
        /// Changes when piles or redirections change the lookup, so a reference used as a hashed
        /// key can get lost.
        /// </summary>
        public override readonly int GetHashCode() => ID;
    }
}
