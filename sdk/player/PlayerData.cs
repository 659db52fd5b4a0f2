namespace Vantor.SDK;

/// <summary>The sections of the profile that modules keep under a key.</summary>
public partial class PlayerData : PlayerStoredBase
{
    static readonly Dictionary<string, Serializator> AllSerializers = [];

    public delegate T SerializatorDelegate<T>(Player player);
    public delegate void DeserializatorDelegate<T>(Player player, T data);

    /// <summary>When a section is loaded, compared with others.</summary>
    public enum Pass
    {
        Default = 0,
        Early = 1,
        Scene = 2,
        SceneEarly = 3,
    }

    internal sealed record Serializator(Func<Player, object> Serialize, Action<Player, object> Deserialize, Pass Pass, bool IsMultiplayer);

    /// <summary>Registers a section; false when the key is taken. Handlers get null for a profile without the section.</summary>
    public static bool SerializationSubscribe<T>(string _key, SerializatorDelegate<T> _onSerialize, DeserializatorDelegate<T> _onDeserialize,
        Pass _pass = Pass.Default, bool _isMultiplayer = false)
    {
        var section = new Serializator(player => _onSerialize(player), (player, data) => _onDeserialize(player, ExSystemObject.Cast<T>(data)),
            _pass, _isMultiplayer);
        if (AllSerializers.TryAdd(_key, section))
            return true;
        EngineLog.Error($"Unable to subscribe to serialization on key {_key} because it already exists");
        return false;
    }

    public static void SerializationUnsubscribe(string _key) => AllSerializers.Remove(_key);

    internal static Serializator Section(string key) => AllSerializers.GetOrDefault(key);
}
