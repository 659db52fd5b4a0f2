/*
 * Moves entity records between the list in the global section of a save and the list in a scene's
 * section, while the profile is loading. CallVersionChanged enters the two sections it was given
 * into an EditableProfile, runs Process for each configured move, writes the changed sections back
 * and hands the two sections on through its ref parameters. Process opens both ends by key, so a
 * move can also concern a scene other than the one being loaded.
 */
namespace Vantor.SDK;

/// <summary>After an update, moves saved default entities between the global part of the save and the part of a scene.</summary>
public class VCUpdateEntityStorage : VCSerializationConverter
{
    const string GlobalKey = PlayerEntities.NameShort, ListKey = "list", IdKey = "eId";

    public enum MovePath
    {
        Global2Scene = 0,
        Scene2Global = 1,
    }

    [Stored] MoveData[] movedEntities = [];

    protected override void CallVersionChanged(PlayerStoredBase _component, ref JsonObject _global, ref JsonObject _scene,
        PlayerStoredBase.SerializationSystem _systemInSave)
    {
        if (_component is not PlayerEntities)
            return;
        var sceneKey = KeyOfScene(SceneData.GetKey());
        var profile = new EditableProfile(Player.GetCurrentlyLoadingProfile());
        // Both sections are entered before the first move, so that Open returns these objects
        // instead of parsing the stored text, and the moves edit what the caller holds.
        profile.Enter(GlobalKey, _global);
        profile.Enter(sceneKey, _scene);
        // A move that throws is logged and the next one still runs. Records it had moved by then
        // stay moved and are written back, because each is marked as it moves.
        foreach (var move in movedEntities)
            try
            {
                Process(move, profile);
            }
            catch (Exception e)
            {
                EngineLog.Error($"[{GetType().Name}] {e.Message}", this);
            }
        profile.WriteBack();
        // Either part may have been created just now.
        _global = profile.Open(GlobalKey);
        _scene = profile.Open(sceneKey);
    }

    static string KeyOfScene(string scene) => $"{GlobalKey}_{scene}";

    static void Process(MoveData move, EditableProfile profile)
    {
        var isFromGlobal = move.Path == MovePath.Global2Scene;
        var (sourceKey, targetKey) = isFromGlobal ? (GlobalKey, KeyOfScene(move.SceneKey)) : (KeyOfScene(move.SceneKey), GlobalKey);
        if (profile.Open(sourceKey).Get<JsonArray>(ListKey) is not { } source)
            return;
        var section = profile.Open(targetKey) ?? profile.Create(targetKey);
        if (section.Get<JsonArray>(ListKey) is not { } target)
            section[ListKey] = target = [];
        // Brings the configured ids into the form they have at the source: marked as default, and
        // marked as global only when the source is the global part. Without this, Contains would
        // miss the saved ids.
        var listed = Array.ConvertAll(move.Entities, id => EntityID.SetGlobal(EntityID.SetDefault(id, true), isFromGlobal));
        // Runs backwards because RemoveAt shifts the later records down. Moving A, B, C therefore
        // appends them as C, B, A.
        for (var i = source.Count - 1; i >= 0; i--)
        {
            var record = (JsonObject)source[i];
            var id = record.Get<ushort>(IdKey);
            // With Invert off, an unlisted id gives false == false and stays. With Invert on, a
            // listed id gives true == true and stays.
            if (listed.Contains(id) == move.Invert)
                continue;
            EngineLog.Write($"Moving with id {id}");
            record[IdKey] = EntityID.SetGlobal(id, !isFromGlobal);
            source.RemoveAt(i);
            target.Add(record);
            profile.MarkChanged(sourceKey);
            profile.MarkChanged(targetKey);
        }
    }

    public class MoveData
    {
        public MovePath Path;

        [Description("the key of the scene at the other end")]
        public string SceneKey = "Main";

        [Description("moves all entities but the listed ones")]
        public bool Invert;

        [EntityDefault] public ushort[] Entities = [];
    }

    /// <summary>The sections of the profile that is being loaded, parsed when they are first needed.</summary>
    sealed class EditableProfile(Dictionary<string, string> source)
    {
        /// <summary>
        /// Keeps one object per key, so that several moves on a section add up.
        /// </summary>
        readonly Dictionary<string, JsonObject> loaded = [];
        readonly HashSet<string> changed = [];

        public void Enter(string key, JsonObject section) => loaded[key] = section;

        /// <summary>Null when the profile has no such section.</summary>
        public JsonObject Open(string key) =>
            loaded.TryGetValue(key, out var section) ? section : loaded[key] = JsonObject.FromJson(source.GetValueOrDefault(key));

        public JsonObject Create(string key)
        {
            MarkChanged(key);
            return loaded[key] = [];
        }

        public void MarkChanged(string key) => changed.Add(key);

        public void WriteBack()
        {
            foreach (var key in changed)
            {
                source[key] = loaded[key].ToJson();
                EngineLog.Write("Updated data at key " + key);
            }
            changed.Clear();
        }
    }
}
