namespace Vantor.SDK;

/// <summary>Loads and stores a player's profile, and defines the format in which profiles are stored.</summary>
public abstract class PlayerProfile
{
    protected Player Player { get; private set; }

    public virtual void Init(Player player) => Player = player;

    /// <summary>
    /// Calls back once with the stored profile, or with an empty one if nothing is stored. Returns a routine to wait for, or null if it has finished.
    /// </summary>
    public abstract IEnumerator Load(Action<Dictionary<string, string>> onResult);

    /// <summary>What older copies of the profile hold under a key, the newest first.</summary>
    public virtual IEnumerable<string> ReadOlder(string key) => [];

    /// <summary>Replaces the stored profile atomically. Returns a routine to wait for, or null if it has finished.</summary>
    public abstract IEnumerator Save(Dictionary<string, string> profile);

    /// <summary>Removes the stored profile. Returns a routine to wait for, or null when it is done.</summary>
    public abstract IEnumerator Delete();

    /// <summary>Builds an archive's password from the game's settings and the given part. Never show or log it.</summary>
    public static string GetPassword(string piece) => General.ZipPasswordPrefix + piece + General.ZipPasswordTerminator;

    /// <summary>Throws when the text is damaged or has another password.</summary>
    public static Dictionary<string, string> DecodeProfile(string text, string password)
    {
        Dictionary<string, string> profile = null;
        DecodeProfile(ref profile, text, password);
        return profile;
    }

    /// <summary>
    /// Replaces the entries of the profile, and creates the profile if it is null. Without a password, the default one for profiles is used.
    /// </summary>
    public static bool DecodeProfile(ref Dictionary<string, string> profile, string text, string password = null) =>
        ZipFile.Load(StringUtils.Decode(text), profile ??= [], password ?? GetPassword(General.ZipPassword));

    /// <summary>Encodes a profile for storage. Without a password, the default one for profiles is used.</summary>
    public static string EncodeProfile(Dictionary<string, string> profile, string password = null) =>
        StringUtils.Encode(ZipFile.Save(profile, password ?? GetPassword(General.ZipPassword)));
}
