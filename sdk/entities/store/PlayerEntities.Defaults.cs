/*
 * Supplies the designers' records of default entities and brings out hidden ones when their owner
 * goes. The scene's set comes from SceneData and the global one from a stored field; each joins
 * its stored records with those made from DefaultEntity markers. GetDefaults looks records up by
 * packed id in a static index over both sets, which is built on first use. When the main scene
 * changes, WatchScenes swaps the scene's set and drops the index.
 */
namespace Vantor.SDK;

// Default entities are those that designers placed: in the scene, or in the global set that all scenes share.
public partial class PlayerEntities
{
    /// <summary>
    /// Null means that the index must be built again from the sets of the current store.
    /// </summary>
    static Dictionary<ushort, EntityDefaultCache> defaultsSearch;

    [Stored, Description("the entities that the player has in every scene")]
    EntitiesData globals = new(true);

    EntitiesData defaults;

    /// <summary>The set of the main scene.</summary>
    public EntitiesData Defaults
    {
        // A scene without such data gives an empty set, so callers need no null check; GotDefaults
        // asks SceneData directly and can still tell the difference.
        get => defaults ??= SceneData.Get<EntitiesData>(NameShort) ?? new();
        set => defaults = value ?? new();
    }

    public EntitiesData Globals => globals;
    public bool GotDefaults => SceneData.Get<EntitiesData>(NameShort) != null;
    public bool GotGlobals => globals.Entities.Length > 0;

    /// <summary>The designers' record with that packed id, or null.</summary>
    public static EntityDefaultCache GetDefaults(ushort id)
    {
        if (defaultsSearch == null)
        {
            // Nothing is cached without a store, so a later call can still build the index.
            if (Current == null)
                return null;
            var records = new Dictionary<ushort, EntityDefaultCache>();
            // Add throws on a repeated key, so packed ids must be unique across both sets. The
            // global flag is part of the id and keeps equal local numbers of the two sets apart.
            foreach (var record in (EntityDefaultCache[])[.. Current.Defaults.Entities, .. Current.Globals.Entities])
                records.Add(record.ID, record);
            // Assigned only when complete, so an exception above leaves no partial index behind.
            defaultsSearch = records;
        }
        return defaultsSearch.GetValueOrDefault(id);
    }

    public static Vector3? GetDefaultPosition(ushort id) => GetDefaults(id)?.Position;
    public static Transform GetOriginalParent(ushort id) => GetDefaults(id) is { } record ? record.HierarchyParent : null;
    public static bool GetOriginalFlipped(ushort id) => GetDefaults(id)?.IsFlipped ?? false;
    public static string GetSerializedJSON(ushort id) => GetDefaults(id)?.SerializedInfo;

    /// <summary>Creates the entities that were hidden under this one, unless the player has removed them.</summary>
    public void UpdateHidden(EntityDefaultCache owner)
    {
        // The list of removed ids is chosen by the scope of the hidden entity's own id, and an id
        // without a record is passed over.
        foreach (var id in owner.Owns)
            if (!Removed(EntityID.GetGlobal(id)).Contains(id) && GetDefaults(id) is { } record)
                EntityBase.Create(record.Entity, record.Position, id, this);
    }

    /// <summary>
    /// Nothing comes out when the store is being cleared, when the entity belongs to another store,
    /// or when designers did not place it.
    /// </summary>
    void UpdateHidden(EntityBase entity, bool isClearing)
    {
        if (!isClearing && entity.Controller == this && GetDefaults(entity.ID) is { } record)
            UpdateHidden(record);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void WatchScenes() => SceneData.OnInstanceMainChanged += static scene =>
    {
        if (Current == null)
            return;
        // The setter turns a missing set into an empty one. The index is dropped as well, because
        // it still holds the records of the previous scene.
        Current.Defaults = SceneData.Get<EntitiesData>(scene, NameShort);
        defaultsSearch = null;
    };

    /// <summary>Describes one entity that designers placed.</summary>
    public class EntityDefaultCache
    {
        [Description("the packed id")]
        public ushort ID;

        public EntityData.Reference DataID;
        public int Seed;

        [Description("stored fields of the entity, as JSON")]
        public string SerializedInfo = "";

        public Vector3 Position, Rotation;
        public bool IsFlipped;

        [Description("the object under which it was placed")]
        public Transform HierarchyParent;

        [Description("games that were begun before this version do not get it")]
        public GameVersion OnlyFromVersion;

        [Description("saves of LegacyPositionVersion or earlier use LegacyPosition")] public bool UseLegacyPosition;

        [Description("games saved by this version or an earlier one use LegacyPosition")]
        public GameVersion LegacyPositionVersion;

        public Vector3 LegacyPosition;

        [Description("the packed ids of the entities that appear when this one is destroyed")]
        public ushort[] Owns = [];

        [Description("the packed id of the entity that hides this one, or 0")]
        public ushort Parent;

        public EntityData Entity
        {
            get => DataID.Entry;
            set => DataID.Entry = value;
        }

        public ushort IDLocal => EntityID.GetID(ID);
        public bool IsGlobal => EntityID.GetGlobal(ID);
    }

    /// <summary>A set of default entities. That of a scene stands in its <see cref="SceneData"/> under the key "en".</summary>
    public class EntitiesData(bool isGlobal)
    {
        [Stored, Description("the next free id")] ushort maxId = START_ID;
        [Stored] bool isGlobal = isGlobal;
        [Stored] EntityDefaultCache[] entities = [];

        [Stored, Description("every DefaultEntity below this object belongs to the set")]
        Transform placedUnder;

        /// <summary>
        /// The result of Gather, kept from the first use on; markers that are added later do not
        /// appear in it.
        /// </summary>
        EntityDefaultCache[] all;

        public EntitiesData() : this(false) { }

        public ushort MaxID => maxId;

        public EntityDefaultCache[] Entities => all ??= Gather();

        public ushort GetNextID()
        {
            // Markers choose their ids without touching maxId, so it is first raised above every
            // record. With local ids 7 and 12 and a maxId of 10, the call hands out 13 and leaves
            // maxId at 14.
            foreach (var record in Entities)
                maxId = Math.Max(maxId, (ushort)(record.IDLocal + 1));
            return EntityID.GetValue(maxId++, true, isGlobal);
        }

        EntityDefaultCache[] Gather()
        {
            // Without that object the set consists of its stored records alone.
            if (placedUnder == null)
                return entities;
            var markers = placedUnder.SceneObject.GetAllBelow<DefaultEntity>(true);
            return [.. entities, .. markers.ConvertAll(marker => marker.MakeRecord(markers, isGlobal))];
        }
    }
}
