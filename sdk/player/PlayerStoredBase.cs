namespace Vantor.SDK;

/// <summary>
/// A saved part of the player's profile. The player creates one instance of each class, on its own child object. Each class declares its two names:
/// <code>public new const string NameShort = "it", NameFull = "Items";</code>
/// </summary>
public abstract class PlayerStoredBase : SceneComponent, ISerializable<JsonObject>
{
    /// <summary>How a component's state is laid out in the profile. The numbers are saved and must not change.</summary>
    public enum SerializationSystem
    {
        /// <summary>As one document.</summary>
        LegacySingleScene = 0,
        /// <summary>As one document for all scenes and one for each.</summary>
        MultiScene = 1,
    }

    /// <summary>The component's key in the profile. If it is changed, players lose the component's state.</summary>
    public const string NameShort = "NameShort";

    /// <summary>The name of the component's object, which is also used in messages.</summary>
    public const string NameFull = "NameFull";

    /// <summary>The player that it belongs to.</summary>
    public Player Player { get; internal set; }

    /// <summary>Whether it is switched on for its player.</summary>
    public bool IsActivated { get; private set; }

    public virtual string GetNameShort() => NameOf(GetType(), nameof(NameShort));
    public virtual string GetNameFull() => NameOf(GetType(), nameof(NameFull));

    /// <summary>It was switched on for its player.</summary>
    public virtual void OnActivated() { }
    public virtual void OnDeactivated() { }

    /// <summary>Whether the component stays enabled and is saved while another player's profile is shown.</summary>
    public virtual bool IsMultiplayer() => false;

    /// <summary>Whether the next save writes it. If not, its state in the profile stays unchanged.</summary>
    public virtual bool CanSave() =>
        Player == Player.Active || (Player.Active != Player.Current && Player == Player.Current && IsMultiplayer());

    /// <summary>Called when the profile is unloaded, to clear the component's state.</summary>
    public virtual void Unload() { }

    public virtual SerializationSystem GetSerializationSystem => SerializationSystem.LegacySingleScene;

    /// <summary>The state that belongs to the present scene, or null.</summary>
    public virtual JsonObject SerializeScene() => null;
    public virtual void BeforeDeserializeScene(JsonObject _data) { }
    public virtual void DeserializeScene(JsonObject _data) { }

    /// <summary>The state, or null when there is nothing to keep.</summary>
    public virtual JsonObject Serialize() => null;

    /// <summary>Called before any component of the profile is read. Here and in the methods below, null means that nothing is stored.</summary>
    public virtual void BeforeDeserialize(JsonObject _data) { }
    public virtual void Deserialize(JsonObject _data) { }

    /// <summary>
    /// Called instead of the other methods when the profile stores the component in a different serialization system.
    /// </summary>
    public virtual void BeforeDeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous)
    {
        if (_previous == SerializationSystem.MultiScene)
            BeforeDeserializeScene(_sceneData);
        BeforeDeserialize(_data);
    }

    /// <inheritdoc cref="BeforeDeserializeCompatibility"/>
    public virtual void DeserializeCompatibility(JsonObject _data, JsonObject _sceneData, bool _isMainScene, SerializationSystem _previous)
    {
        if (_previous == SerializationSystem.MultiScene)
            DeserializeScene(_sceneData);
        Deserialize(_data);
    }

    /// <summary>Whether its state is consistent.</summary>
    public virtual bool SelfTest()
    {
        EngineLog.Write(GetNameFull() + " have no any test.");
        return true;
    }

    /// <summary>The name that a class or its nearest ancestor declares.</summary>
    internal static string NameOf(Type type, string constant) =>
        ExType.GetStaticFieldValue<string>(type, constant, ExType.staticBindingFlags);

    internal void SetActivated(bool activated)
    {
        if (IsActivated == activated)
            return;
        if (activated)
            OnActivated();
        else
            OnDeactivated();
        IsActivated = activated;
    }
}
