namespace Vantor.SDK;

/// <summary>
/// Saved state for modules that have no saved component of their own, with one section per key. A module registers its section's writer and reader
/// when it is created, and unregisters them when it is destroyed. Sections of unknown modules are kept. There are also global sections, which belong
/// to no profile.
/// </summary>
public class PlayerData : PlayerStored<PlayerData>
{
    /// <summary>Which entry of the profile holds a section, and when it is read.</summary>
    public enum Pass
    {
        /// <summary>One for all scenes, read together with the saved components.</summary>
        Default = 0,
        /// <summary>One for all scenes, read before any saved component.</summary>
        Early = 1,
        /// <summary>One for each scene.</summary>
        Scene = 2,
        SceneEarly = 3,
    }

    /// <summary>Returns the section's value, or null to write nothing this time.</summary>
    public delegate T SerializatorDelegate<T>(Player _player);

    /// <summary>Gets the stored value, or null.</summary>
    public delegate void DeserializatorDelegate<T>(Player _player, T _data);

    public delegate T GlobalSerializatorDelegate<T>();

    public new const string NameShort = "cdt", NameFull = "Custom Data";
    public const string GlobalKey = "cdt_global";

    static readonly Dictionary<string, Serializator> AllSerializers = [];
    static readonly Dictionary<string, Serializator>[] Pass2Serializer = [[], [], [], []];
    static readonly Dictionary<string, Func<object>> CustomGlobalSerializers = [];
    static JsonObject _currentGlobalData;

    JsonObject currentData = new();
    // The keys of the sections in the scene's document, including those that nobody has registered.
    readonly HashSet<string> sceneKeys = [];
    // A module that registers after its pass gets its section at once.
    readonly bool[] restored = new bool[Pass2Serializer.Length];

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    /// <summary>
    /// Registers a section. Either function may be null. If the key is taken, logs it and returns false. If the profile is already loaded, the reader
    /// is called inside this call.
    /// </summary>
    /// <param name="isMultiplayer">Whether it is also written while the profile of somebody else is shown.</param>
    public static bool SerializationSubscribe<T>(string key, SerializatorDelegate<T> onSerialize, DeserializatorDelegate<T> onDeserialize,
        Pass pass = Pass.Default, bool isMultiplayer = false)
    {
        var section = new Serializator
        {
            IsMultiplayer = isMultiplayer,
            SerializationPass = pass,
            Serialize = onSerialize == null ? null : player => onSerialize(player),
            Deserialize = onDeserialize == null ? null : (player, value) => onDeserialize(player, ExSystemObject.Cast<T>(value)),
        };
        if (!AllSerializers.TryAdd(key, section))
        {
            EngineLog.Error($"Unable to subscribe to serialization on key {key} because it already exists");
            return false;
        }
        Pass2Serializer[(int)pass][key] = section;
        if (Current != null && Current.restored[(int)pass])
            section.Deserialize?.Invoke(Player.Current, Current.currentData[key]);
        return true;
    }

    [Obsolete("Say the pass.")]
    public static bool SerializationSubscribe<T>(string key, SerializatorDelegate<T> onSerialize, DeserializatorDelegate<T> onDeserialize,
        bool callBeforeDeserialize, bool isMultiplayer) =>
        SerializationSubscribe(key, onSerialize, onDeserialize, callBeforeDeserialize ? Pass.Early : Pass.Default, isMultiplayer);

    /// <summary>The section's data stays in the profile.</summary>
    public static void SerializationUnsubscribe(string key)
    {
        if (AllSerializers.Remove(key, out var section))
            Pass2Serializer[(int)section.SerializationPass].Remove(key);
    }

    public static IReadOnlyDictionary<string, Serializator> GetSerializers(Pass pass) => Pass2Serializer[(int)pass];

    public static void ResetSubscriptions()
    {
        AllSerializers.Clear();
        foreach (var sections in Pass2Serializer)
            sections.Clear();
    }

    /// <summary>Returns the stored value of a section, or with `refresh` the value that it would store now. A null player means the current one.</summary>
    public static T Get<T>(string key, bool refresh = false, Player player = null)
    {
        if (player == null)
            player = Player.Current;
        var data = Get(player);
        if (data == null)
            return default;
        return refresh && AllSerializers.TryGetValue(key, out var section) && section.Serialize != null
            ? ExSystemObject.Cast<T>(section.Serialize(player))
            : data.currentData.Get<T>(key);
    }

    /// <summary>Stores a value that no module writes. Nothing happens without a player.</summary>
    public static void Set(string key, object value, Player player)
    {
        var data = Get(player);
        if (data != null)
            data.currentData[key] = value;
    }

    /// <summary>Removes the value, or all values without a key. Nothing happens without a player.</summary>
    public static void ClearData(string key, Player player)
    {
        var data = Get(player);
        if (data != null)
            Clear(data.currentData, key);
    }

    /// <summary>Registers the writer of a global section, unless the key already has one, and returns the stored value.</summary>
    public static T GlobalSerializationSubscribe<T>(string key, GlobalSerializatorDelegate<T> onSerialize)
    {
        if (!AllSerializers.ContainsKey(key))
            CustomGlobalSerializers.AddOnce(key, onSerialize == null ? null : () => onSerialize());
        return GetGlobal<T>(key);
    }

    public static void GlobalSerializationUnsubscribe(string key) => CustomGlobalSerializers.Remove(key);

    /// <summary>Returns the stored value of a global section, or with `refresh` the value that it would store now.</summary>
    public static T GetGlobal<T>(string key, bool refresh = false) =>
        refresh && CustomGlobalSerializers.GetOrDefault(key) is { } serialize
            ? ExSystemObject.Cast<T>(serialize())
            : GlobalData().Get<T>(key);

    public static void SetGlobal(string key, object value) => GlobalData()[key] = value;

    /// <summary>Removes the value, or all values without a key.</summary>
    public static void ClearGlobalData(string key = null)
    {
        if (_currentGlobalData != null)
            Clear(_currentGlobalData, key);
    }

    /// <summary>Updates the global sections and writes them to the preferences.</summary>
    public static void SerializeGlobal()
    {
        if (_currentGlobalData == null)
            return;
        foreach (var (key, serialize) in CustomGlobalSerializers)
            if (serialize != null)
                _currentGlobalData[key] = serialize();
        PlayerPrefs.SetString(GlobalKey, _currentGlobalData.ToJson());
    }

    public override bool IsMultiplayer() => true;

    public override JsonObject Serialize()
    {
        var result = new JsonObject();
        foreach (var (key, value) in currentData)
            if (!AllSerializers.ContainsKey(key) && !sceneKeys.Contains(key))
                result[key] = value;
        Write(Pass.Early, result);
        Write(Pass.Default, result);
        if (Player.IsCurrent)
        {
            try
            {
                SerializeGlobal();
            }
            catch (Exception e)
            {
                EngineLog.Error("Failed to encode to JSON. Custom structures and classes can't be serialized - use JsonObjects and JsonArrays instead.\n" + e);
            }
        }
        return result.Count > 0 ? result : null;
    }

    public override JsonObject SerializeScene()
    {
        var result = new JsonObject();
        foreach (var key in sceneKeys)
            if (!AllSerializers.ContainsKey(key) && currentData.TryGetValue(key, out var value))
                result[key] = value;
        Write(Pass.SceneEarly, result);
        Write(Pass.Scene, result);
        return result.Count > 0 ? result : null;
    }

    public override void BeforeDeserializeScene(JsonObject _sceneData)
    {
        MergeData(_sceneData);
        foreach (var (key, _) in _sceneData ?? [])
            sceneKeys.Add(key);
    }

    public override void BeforeDeserialize(JsonObject _data)
    {
        MergeData(_data);
        Read(Pass.SceneEarly, Pass.Early);
    }

    public override void Deserialize(JsonObject _data) => Read(Pass.Scene, Pass.Default);

    public override void BeforeDeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous)
    {
        if (_previous != SerializationSystem.LegacySingleScene)
        {
            BeforeDeserializeScene(_sceneData);
            BeforeDeserialize(_data);
            return;
        }
        // This data predates multiple scenes, so all its scene data belongs to the only scene there was.
        foreach (var (key, value) in _data ?? [])
            if (_isMainScene || !Pass2Serializer[(int)Pass.Scene].ContainsKey(key))
                currentData[key] = value;
        Read(Pass.SceneEarly, Pass.Early);
    }

    public override void DeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous) =>
        Read(Pass.Scene, Pass.Default);

    public override void Unload()
    {
        currentData = new JsonObject();
        sceneKeys.Clear();
        Array.Clear(restored);
    }

    public void MergeData(JsonObject _data)
    {
        foreach (var (key, value) in _data ?? [])
            currentData[key] = value;
    }

    void Write(Pass pass, JsonObject result)
    {
        var isOwnGame = Player.Active == Player.Current;
        foreach (var (key, section) in Pass2Serializer[(int)pass])
        {
            if (pass >= Pass.Scene)
                sceneKeys.Add(key);
            if (section.Serialize != null && (isOwnGame || section.IsMultiplayer))
            {
                try
                {
                    if (section.Serialize(Player) is { } value)
                        result[key] = currentData[key] = value;
                    continue;
                }
                catch (Exception e)
                {
                    // One failing module must not prevent the others from being saved. Its stored value is kept.
                    EngineLog.Error($"Error serializing {key}: {e}", this);
                }
            }
            if (currentData.TryGetValue(key, out var stored))
                result[key] = stored;
        }
    }

    void Read(Pass first, Pass second)
    {
        var errors = Read(first) + Read(second);
        if (errors.Length > 0)
            throw new InvalidOperationException(errors);
    }

    string Read(Pass pass)
    {
        var errors = "";
        restored[(int)pass] = true;
        // The loop uses a copy, because restoring one module may create others.
        foreach (var (key, section) in new List<KeyValuePair<string, Serializator>>(Pass2Serializer[(int)pass]))
        {
            try
            {
                section.Deserialize?.Invoke(Player, currentData[key]);
            }
            catch (Exception e)
            {
                errors += $"Error deserializing {key}: {e.Message}\n{e.StackTrace}\n";
            }
        }
        return errors;
    }

    static void Clear(JsonObject data, string key)
    {
        if (key == null)
            data.Clear();
        else
            data.Remove(key);
    }

    static JsonObject GlobalData()
    {
        if (_currentGlobalData == null)
        {
            // This is set first, so that unreadable text is reported only once.
            _currentGlobalData = new JsonObject();
            _currentGlobalData = JsonObject.FromJson(PlayerPrefs.GetString(GlobalKey)) ?? _currentGlobalData;
        }
        return _currentGlobalData;
    }

    /// <summary>The writer and the reader of a section.</summary>
    public class Serializator
    {
        public bool IsMultiplayer;
        public Pass SerializationPass;
        public Func<Player, object> Serialize;
        public Action<Player, object> Deserialize;
    }
}
