/*
 * Writes the player's entities into the save and rebuilds them from it, separately for the global
 * part and for the scene. Loading reads the lists of ids first, then creates the designers'
 * entities, then restores the saved records and finally runs AfterDeserialize on the restored
 * entities. Records that cannot be read are collected in an Unread object and written back on
 * saving. DeserializeScene also notes the scene's key, without which CanSave refuses to save.
 */
namespace Vantor.SDK;

// The save has a global part, with the storage and the global entities, and a part for each scene.
public partial class PlayerEntities
{
    public const int CurrentSaveVersion = 5;

    /// <summary>
    /// One for each part of the save, so that a record returns to the part to which its entity
    /// belongs.
    /// </summary>
    Unread unreadScene = new(), unreadGlobal = new();

    /// <summary>The key of the scene whose entities are loaded.</summary>
    string loadedScene;

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    // If a scene was opened without loading the profile again, these entities must not replace the ones saved for it.
    public override bool CanSave() => base.CanSave() && loadedScene == SceneData.GetKey();

    public override JsonObject Serialize()
    {
        var data = new JsonObject();
        // With an empty global set the entity lists are left out, unless unreadable records have
        // to be written back.
        if (GotGlobals || unreadGlobal.Retried.Count > 0)
            SerializeEntities(data, true);
        // Type ids that the database did not know follow the known ones, so saving does not lose
        // them.
        var stored = ToArray(entitiesInStorage.ConvertAll(static type => type.ID));
        stored.AddRange(unreadGlobal.Storage);
        data["stlist"] = stored;
        data["v"] = CurrentSaveVersion;
        return data;
    }

    public override JsonObject SerializeScene()
    {
        var data = new JsonObject { ["max"] = MaxID };
        SerializeEntities(data, false);
        var free = ToArray(freeIDs);
        // Temporary entities are not saved, so the next load may reuse their ids. The ids go only
        // into the saved copy, not into freeIDs, because the running game still uses them.
        // Defaults are left out here; SerializeEntities lists them as removed.
        foreach (var entity in entities)
            if (entity.IsTemporary && !entity.IsDefault && !entity.IsGlobal)
                free.Add(entity.IDLocal);
        data["fid"] = free;
        data["v"] = CurrentSaveVersion;
        return data;
    }

    public override void DeserializeScene(JsonObject _data)
    {
        loadedScene = SceneData.GetKey();
        MaxID = _data.Get("max", START_ID);
        DeserializeEntities(_data, false);
    }

    public override void Deserialize(JsonObject _data)
    {
        DeserializeEntities(_data, true);
        // Listeners wait for OnLoaded also in a scene without entities.
        showRoutine ??= StartCoroutine(ShowRoutine());
        ForceUpdate();
    }

    public override void DeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous)
    {
        // The profile's data is read as the part of the main scene. Another scene and the global
        // part get null, which CreateDefaults takes for a new game, so OnlyFromVersion holds
        // nothing back there.
        DeserializeScene(_isMainScene ? _data : null);
        Deserialize(null);
    }

    static JsonArray ToArray<T>(List<T> values) => new(values.ConvertAll(static value => (object)value));

    static void AddToList(List<ushort> ids, JsonArray array)
    {
        // A missing array counts as empty.
        foreach (var element in array ?? [])
            ids.Add(ExSystemObject.Cast<ushort>(element));
    }

    /// <summary>
    /// Reads the id lists of saves below CurrentSaveVersion and drops repeated ids: 5, 5, 8 read
    /// into an empty list gives 5 and 8 and logs one error.
    /// </summary>
    static void AddToListSafe(List<ushort> ids, JsonArray array)
    {
        foreach (var element in array ?? [])
        {
            var id = ExSystemObject.Cast<ushort>(element);
            if (ids.Contains(id))
                EngineLog.Error($"ID {id} уже есть в списке. Игнорируем...");
            else
                ids.Add(id);
        }
    }

    void SerializeEntities(JsonObject data, bool isGlobal)
    {
        // A temporary default is saved as removed, but only for as long as it is temporary.
        var removed = ToArray(Removed(isGlobal));
        // Every entity of this part prepares itself before the first record is written, so
        // preparing one can still affect the record of another. FindAll returns a copy, which lets
        // BeforeSerialize change the store's list.
        foreach (var entity in entities.FindAll(entity => entity.IsGlobal == isGlobal))
            if (!entity.IsTemporary)
                entity.BeforeSerialize();
            else if (entity.IsDefault)
                removed.Add(entity.ID);

        var unread = isGlobal ? unreadGlobal : unreadScene;
        var list = new JsonArray(entities.Count);
        // An entity whose FullSerialize returns null is left out of the save.
        foreach (var entity in entities)
            if (entity.IsGlobal == isGlobal && !entity.IsTemporary && entity.FullSerialize() is { } record)
                list.Add(record);
        list.AddRange(unread.Retried);
        data["list"] = list;
        data["rem"] = removed;
        if (unread.Replaced.Count > 0)
            data["unread"] = unread.Replaced;
    }

    void DeserializeEntities(JsonObject data, bool isGlobal)
    {
        var unread = isGlobal ? unreadGlobal : unreadScene;
        // Saved data without a version counts as version 1 and is therefore read with the check
        // for repeated ids.
        var isOld = data != null && data.Get("v", 1) < CurrentSaveVersion;
        Action<List<ushort>, JsonArray> readIds = isOld ? AddToListSafe : AddToList;
        if (!isGlobal)
        {
            readIds(freeIDs, data.Get<JsonArray>("fid"));
            // Numbers beyond the local range are dropped, so that they are not handed out as new
            // ids.
            freeIDs.RemoveAll(static id => id > EntityID.MaxLocalID);
        }
        readIds(Removed(isGlobal), data.Get<JsonArray>("rem"));
        unread.Replaced.AddRange(data.Get<JsonArray>("unread") ?? []);
        var list = data.Get<JsonArray>("list") ?? [];
        // Must come before anything is created; otherwise a new entity could take an id that a
        // saved record still needs.
        if (!isGlobal)
            ValidateFreeIDs(list);

        // Needs the removed ids that were read above, since it skips those entities.
        CreateDefaults(isGlobal, data != null);
        // SerializeScene writes no "stlist", so this finds nothing in a scene's own part. It
        // matters there when DeserializeCompatibility passes the whole profile as scene data.
        DeserializeStorage(data);
        foreach (var record in list)
            Restore(record, unread);
        RunAfterDeserialize();
    }

    void CreateDefaults(bool isGlobal, bool isSaved)
    {
        var removed = Removed(isGlobal);
        foreach (var record in (isGlobal ? Globals : Defaults).Entities)
        {
            if (removed.Contains(record.ID))
                continue;
            // A game from before that version does not get the entity. Its id joins the removed
            // ones, which are saved, so the decision lasts; a record further on that names it as
            // Parent is then created at once.
            if (isSaved && record.OnlyFromVersion.IsDefined() && Player.VersionLoaded < record.OnlyFromVersion)
                removed.Add(record.ID);
            else if (record.Parent == 0 || removed.Contains(record.Parent))
                CreateDefault(record);
        }
    }

    void CreateDefault(EntityDefaultCache record)
    {
        // The comparison includes LegacyPositionVersion itself.
        var isLegacy = record.UseLegacyPosition && Player.VersionLoaded <= record.LegacyPositionVersion;
        // The entity remembers its record, from which SetAside can create it anew if its saved
        // data turns out to be unreadable.
        var entity = EntityBase.Create(record.Entity, isLegacy ? record.LegacyPosition : record.Position, record.ID, this);
        if (entity != null)
            entity.Defaults = record;
    }

    void DeserializeStorage(JsonObject data)
    {
        foreach (var id in data.Get<JsonArray>("stlist") ?? [])
        {
            var type = EntityDatabase.Get(ExSystemObject.Cast(id, -1));
            if (type != null)
                entitiesInStorage.Add(type);
            else
            {
                EngineLog.Warning($"The stored entity type {id} is unknown. It stays in the profile.", this);
                unreadGlobal.Storage.Add(id);
            }
        }
    }

    /// <summary>Makes sure that no id of a saved entity is handed out again.</summary>
    void ValidateFreeIDs(JsonArray list)
    {
        foreach (var element in list)
        {
            var record = element as JsonObject;
            var id = record.Get<ushort>("eId");
            ReserveID(id);
            // Default entities are passed over. For the others, Remove succeeds only on a
            // conflict: if 12 is listed as free but a saved entity has it, 12 leaves the list and
            // the conflict is logged.
            if (EntityID.GetDefault(id) || !freeIDs.Remove(EntityID.GetID(id)))
                continue;
            var type = EntityDatabase.Get(record.Get("sId", -1));
            EngineLog.Error($"Исправление конфликта ID в списке свободных ID: {EntityID.GetID(id)} для сущности {(type == null ? "null" : type.ObjectName)}");
        }
    }

    void Restore(object element, Unread unread)
    {
        var record = element as JsonObject;
        // An entity with JSONData has already taken up a saved record, so this one is a duplicate.
        // An entity without it does not block the record.
        if (GetEntityByID(record.Get<ushort>("eId")) is { JSONData: not null } first)
        {
            EngineLog.Error($"A second saved entity has the id of {first}. It stays in the profile: {record.ToJson()}", this);
            unread.Replaced.Add(record);
            return;
        }
        // Exceptions are caught for each record, so a broken one does not stop the rest from
        // loading.
        try
        {
            if (record != null && EntityBase.Create(record, this) != null)
                return;
            EngineLog.Warning($"A saved entity has no known type. It stays in the profile: {Serializer.Serialize(element)}", this);
            unread.Retried.Add(element);
        }
        catch (Exception e)
        {
            SetAside(record, e);
        }
    }

    /// <summary>Takes a half-read entity out of the game and keeps its record. A default entity starts anew: the game may depend on it.</summary>
    void SetAside(JsonObject record, Exception problem)
    {
        EngineLog.Error($"A saved entity cannot be read. It stays in the profile: {record.ToJson()}\n{problem}", this);
        var id = record.Get<ushort>("eId");
        // A record without an id is matched to its entity through the JSON object from which the
        // entity was read.
        var entity = id != 0 ? GetEntityByID(id) : entities.Find(one => one.JSONData == record);
        // Fetched before the entity is destroyed, because it decides where the record goes and
        // whether a new entity is created.
        var designed = entity == null ? null : entity.Defaults;
        if (entity != null)
        {
            // Unregistered first, so that the id no longer leads to the broken entity when the
            // default is created again under it.
            Unregister(entity);
            RunForEach([entity], static broken => broken.Destroy(true, true));
        }
        // A record goes back among the entities only if no default takes its id again; otherwise
        // the next load would find two claims to one id.
        var unread = EntityID.GetGlobal(id) ? unreadGlobal : unreadScene;
        (designed == null ? unread.Retried : unread.Replaced).Add(record);
        if (designed != null)
            CreateDefault(designed);
    }

    /// <summary>Entities that are created meanwhile get their turn in a further pass.</summary>
    void RunAfterDeserialize()
    {
        var done = new HashSet<EntityBase>(entities.Count);
        // Add is true only for entities not seen before, so each pass holds just the newcomers and
        // the loop ends when there are none. If A creates C while A and B are handled, the second
        // pass holds only C.
        for (var pending = entities.FindAll(done.Add); pending.Count > 0; pending = entities.FindAll(done.Add))
            foreach (var entity in pending)
            {
                // Entities that did not come from a save have nothing to read, and an earlier
                // callback may have destroyed this one.
                if (entity.JSONData == null || entity.IsDestroyed)
                    continue;
                try
                {
                    entity.AfterDeserialize(entity.JSONData);
                }
                catch (Exception e)
                {
                    SetAside(entity.JSONData, e);
                }
            }
    }

    /// <summary>What a load could not read. Every save writes it back.</summary>
    sealed class Unread
    {
        /// <summary>Records that stay in the list of entities, so that the next load tries them again.</summary>
        public readonly JsonArray Retried = [];

        /// <summary>Records whose id another entity has, such as a default entity that started anew.</summary>
        public readonly JsonArray Replaced = [];

        /// <summary>Unknown type ids of the storage.</summary>
        public readonly JsonArray Storage = [];
    }
}
