namespace Vantor.SDK;

/// <summary>The player's profile and everything saved in it.</summary>
public partial class Player : SceneComponent
{
    /// <summary>
    /// Changes the saved documents of a component before they are read. Either may be null, and may be replaced.
    /// </summary>
    public delegate void Converter(PlayerStoredBase component, ref JsonObject global, ref JsonObject scene,
        PlayerStoredBase.SerializationSystem system);

    /// <summary>The first load found a profile that an older version saved, the one told.</summary>
    public static event Action<Player, GameVersion> OnVersionChanged;

    /// <summary>Asked for each saved component of a profile that an older version saved.</summary>
    public static event Converter SerializationConverter;

    public static GameVersion VersionCurrent => GameVersion.Current;

    /// <summary>The version that saved the loaded profile.</summary>
    public GameVersion VersionLoaded { get; internal set; }

    public bool IsVersionChanged => VersionCurrent > VersionLoaded;

    /// <summary>Lets all repairs run; the texts of the failures, or null.</summary>
    internal string RaiseVersionChanged() => OnVersionChanged.TryExecute(this, VersionLoaded);

    /// <summary>The first failure ends the conversion of the component and reaches the caller.</summary>
    internal static void Convert(PlayerStoredBase component, ref JsonObject global, ref JsonObject scene,
        PlayerStoredBase.SerializationSystem system) =>
        SerializationConverter?.Invoke(component, ref global, ref scene, system);
}
