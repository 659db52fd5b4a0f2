namespace Vantor.SDK;

/// <summary>Loads and stores the profile of a player, and knows the form in which profiles are kept.</summary>
public abstract class PlayerProfile
{
    protected Player Player { get; private set; }

    public virtual void Init(Player player) => Player = player;

    /// <summary>
    /// Hands over the stored profile, once; an empty one when nothing is stored. Returns a routine to wait for, or null when it is done.
    /// </summary>
    public abstract IEnumerator Load(Action<Dictionary<string, string>> onResult);

    /// <summary>Stores a profile in place of the old one, whole or not at all. Returns a routine to wait for, or null when it is done.</summary>
    public abstract IEnumerator Save(Dictionary<string, string> profile);

    /// <summary>Removes the stored profile. Returns a routine to wait for, or null when it is done.</summary>
    public abstract IEnumerator Delete();

    /// <summary>The password of an archive, made from the game's settings and a piece of its own. Never show or log it.</summary>
    public static string GetPassword(string piece) => General.ZipPasswordPrefix + piece + General.ZipPasswordTerminator;

    /// <summary>Throws when the text is damaged or has another password.</summary>
    public static Dictionary<string, string> DecodeProfile(string text, string password)
    {
        Dictionary<string, string> profile = null;
        DecodeProfile(ref profile, text, password);
        return profile;
    }

    /// <summary>Replaces the entries of the profile, which is made if there is none. Without a password the profiles' own counts.</summary>
    public static bool DecodeProfile(ref Dictionary<string, string> profile, string text, string password = null) =>
        ZipFile.Load(StringUtils.Decode(text), profile ??= [], password ?? GetPassword(General.ZipPassword));

    /// <summary>The text in which a profile is kept. Without a password the profiles' own counts.</summary>
    public static string EncodeProfile(Dictionary<string, string> profile, string password = null) =>
        StringUtils.Encode(ZipFile.Save(profile, password ?? GetPassword(General.ZipPassword)));
}
