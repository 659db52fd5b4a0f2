namespace Vantor.SDK;

/// <summary>The labels of the content that a profile needs. They are read first, so that this content is loaded before the rest of the profile.</summary>
public class PlayerDependencies : PlayerStored<PlayerDependencies>
{
    public new const string NameShort = "dpds", NameFull = "Dependencies";

    const string LabelsKey = "req";

    /// <summary>The profiles in use, as texts.</summary>
    static readonly Dictionary<Player, Dictionary<string, string>> KnownProfiles = [];

    readonly HashSet<string> requiredGlobal = [], requiredScene = [];

    static PlayerDependencies()
    {
        Player.OnPreload += GetTask;
        Player.OnBeforeLoad += RememberProfile;
        Player.OnUnload += ForgetProfile;
    }

    /// <summary>What designers say about the present scene, under the key "dpds" of its <see cref="SceneData"/>.</summary>
    public static DependencyData SceneDependencies => SceneData.Get(NameShort, new DependencyData());

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    /// <summary>The labels that the scene and all known profiles need.</summary>
    public static IEnumerable<string> GetCurrentDependencies()
    {
        foreach (var (player, profile) in KnownProfiles)
            if (player != null)
                foreach (var label in GetDependencies(profile))
                    yield return label;
    }

    public static IEnumerable<string> GetDependencies(Dictionary<string, string> profile)
    {
        var scene = SceneDependencies;
        foreach (var label in scene.RequiredForScene)
            if (label == null)
                EngineLog.Error("Label is null-1!");
            else
                yield return label.Key;
        foreach (var label in scene.AddedToProfile)
            if (label == null)
                EngineLog.Error("Label is null-2!");
            else
                yield return label.Key;
        foreach (var label in GetDependencies(profile.GetOrDefault(NameShort)))
            yield return label;
        foreach (var label in GetDependencies(profile.GetOrDefault($"{NameShort}_{SceneData.GetKey()}")))
            yield return label;
    }

    public static IEnumerable<string> GetDependencies(string json) =>
        GetDependencies(Player.TryParse(json, out var data) ? data : null);

    public static IEnumerable<string> GetDependencies(JsonObject data)
    {
        foreach (var label in data.Get<JsonArray>(LabelsKey) ?? [])
            yield return (string)label;
    }

    /// <summary>Returns false if the profile already needs the label. The other Add methods do the same.</summary>
    public bool AddGlobalDependency(string label) => requiredGlobal.Add(label);
    public bool AddSceneDependency(string label) => requiredScene.Add(label);
    public bool RemoveGlobalDependency(string label) => requiredGlobal.Remove(label);
    public bool RemoveSceneDependency(string label) => requiredScene.Remove(label);

    public override JsonObject Serialize() => Write(requiredGlobal);
    public override JsonObject SerializeScene() => Write(requiredScene);

    public override void Deserialize(JsonObject _data)
    {
        requiredGlobal.UnionWith(GetDependencies(_data));
        foreach (var label in SceneDependencies.AddedToProfile)
            if (label != null)
                requiredGlobal.Add(label.Key);
    }

    public override void DeserializeScene(JsonObject _data) => requiredScene.UnionWith(GetDependencies(_data));

    public override void Unload()
    {
        requiredGlobal.Clear();
        requiredScene.Clear();
    }

    static Task GetTask(Player player, Dictionary<string, string> profile)
    {
        KnownProfiles[player] = profile;
        return DependencyResolver.ValidateLoadedDependencies();
    }

    static void RememberProfile(Player player, bool isFirstLoad) => KnownProfiles[player] = Player.GetCurrentlyLoadingProfile() ?? [];

    static void ForgetProfile(Player player) => KnownProfiles.Remove(player);

    static JsonObject Write(HashSet<string> labels) => labels.Count == 0 ? null : new JsonObject { [LabelsKey] = new JsonArray(labels) };

    public class DependencyData
    {
        [Stored, Description("labels of content that is needed while this is the scene")]
        ContentLabel[] requiredForScene = [];

        [Stored, Description("labels of content that the player's profile needs from then on, in all scenes")]
        ContentLabel[] addedToProfile = [];

        public IReadOnlyList<ContentLabel> RequiredForScene => requiredForScene;
        public IReadOnlyList<ContentLabel> AddedToProfile => addedToProfile;
    }
}
