/*
 * Writes the custom components of an entity into its JSON record and restores them, in a current
 * form and an older one. InitSerialization hooks both directions into the entity's save events and
 * fills the caches that turn saved names into classes. A component is written in just one of the
 * forms, and loading reads the older one first. Records whose class is unknown stay on the entity
 * and go out again with its next save.
 */
namespace Vantor.SDK;

// Custom components are saved inside the record of their entity, by the name of their class.
public static partial class CustomComponentsController
{
    public delegate void OnLegacyDeserializeComponentDelegate(EntityBase owner, string componentKey, string json);

    public const string EntityKey = "!cc", StateKey = "st", DataKey = "dt", EntityKeyLegacy = "cc";

    /// <summary>Raised for each component in the older form that no class reads.</summary>
    public static event OnLegacyDeserializeComponentDelegate OnDeserializeComponent;

    public static void OnSerialize(EntityBase owner)
    {
        if (owner.ComponentList.Count == 0 && owner.UnknownComponents == null)
            return;
        // Starting from the unknown records carries them over from one save to the next.
        JsonObject saved = owner.UnknownComponents == null ? [] : new(owner.UnknownComponents), legacy = null;
        foreach (var component in owner.ComponentList)
        {
            if (component.Serialize() is { Count: > 0 } older)
            {
                (legacy ??= [])[GetLegacyKey(component)] = older;
                continue;
            }
            var record = new JsonObject();
            // A record without data tells Deserialize to reuse the component from the template, so
            // a default one with state is saved as just `st`.
            if (!component.IsDefaultComponent)
                record[DataKey] = component.SerializeData();
            if (component.SerializeState() is { } state)
                record[StateKey] = state;
            saved[GetKey(component)] = record;
        }
        owner.JSONData[EntityKey] = saved;
        if (legacy != null)
            owner.JSONData[EntityKeyLegacy] = legacy;
    }

    public static void OnDeserialize(EntityBase owner, JsonObject data)
    {
        if (data.Get<JsonObject>(EntityKeyLegacy) is { } legacy)
            DeserializeLegacy(owner, legacy);
        if (data.Get<JsonObject>(EntityKey) is { } saved)
            Deserialize(owner, saved);
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void InitSerialization()
    {
        EntityBase.OnSerialize += OnSerialize;
        EntityBase.OnDeserialize += OnDeserialize;
        UpdateKeyCache();
    }

    static void DeserializeLegacy(EntityBase owner, JsonObject legacy)
    {
        foreach (var (key, value) in legacy)
        {
            var json = ToText(value);
            // Unlike the current form, the component is attached and initialized before it reads
            // its save. LegacySupport guarantees the cast.
            if (GetTypeInfo(key, out var info) && info.LegacySupport)
                ((ILegacyCusomComponent)RequestComponent(owner, info.Type)).DeserializeLegacy(json);
            else
                OnDeserializeComponent?.Invoke(owner, key, json);
        }
    }

    static void Deserialize(EntityBase owner, JsonObject saved)
    {
        var pending = new List<CustomComponent>();
        foreach (var (key, value) in saved)
        {
            var record = (JsonObject)value;
            var component = owner.ComponentList.Find(existing => GetKey(existing) == key);
            if (component == null || record.ContainsKey(DataKey))
            {
                if (!TryCreate(key, out component))
                {
                    EngineLog.Warning($"The component {key} of {owner} is unknown. It stays in the profile.", owner);
                    (owner.UnknownComponents ??= [])[key] = record;
                    continue;
                }
                component.DeserializeData(record[DataKey] as JsonObject ?? (object)ToText(record[DataKey]));
                pending.Add(component);
            }
            // A component created here reads its state before it has an owner, so DeserializeState
            // cannot rely on Owner or Data.
            component.DeserializeState(record.Get<JsonObject>(StateKey));
        }
        // Attaching runs Init, which therefore starts only after the data and state of all these
        // records are read.
        foreach (var component in pending)
            AddComponent(owner, component);
    }

    /// <summary>
    /// A string passes unchanged, since serializing JSON text again would quote it.
    /// </summary>
    static string ToText(object value) => value is null or string ? (string)value : Serializer.Serialize(value);
}
