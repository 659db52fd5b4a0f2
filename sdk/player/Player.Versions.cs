namespace Vantor.SDK;

/// <summary>Profiles that other versions of the game saved.</summary>
public partial class Player
{
    /// <summary>The layout of the documents in a profile.</summary>
    public enum SerializationVersion : byte
    {
        Ver0_Legacy = 0,
        Ver1_AddedSceneJson = 1,
        Ver2_ComponentSerializationSystems = 2,
    }

    /// <summary>
    /// Changes the saved documents of a component before they are read. Either may be null, and may be replaced.
    /// </summary>
    public delegate void Converter(PlayerStoredBase component, ref JsonObject global, ref JsonObject scene,
        PlayerStoredBase.SerializationSystem system);

    public const SerializationVersion LatestSerializationVersion = SerializationVersion.Ver2_ComponentSerializationSystems;

    /// <summary>Raised when the first load finds a profile saved by an older version, with that version.</summary>
    public static event Action<Player, GameVersion> OnVersionChanged;

    /// <summary>Asked for each saved component of a profile that an older version saved.</summary>
    public static event Converter SerializationConverter;

    /// <summary>Called after the converters to get the document to read instead of the given one, which may be null.</summary>
    public static Func<PlayerStoredBase, JsonObject, JsonObject> legacyParser;

    public static GameVersion VersionCurrent => GameVersion.Current;

    /// <summary>The version that saved the loaded profile.</summary>
    public GameVersion VersionLoaded { get; private set; }

    /// <summary>The version that is written into saves.</summary>
    public GameVersion VersionSaving { get; private set; }

    public SerializationVersion LoadedSerializationVersion { get; private set; } = LatestSerializationVersion;

    public bool IsVersionChanged => VersionCurrent > VersionLoaded;
}
