namespace Vantor.SDK;

/// <summary>One person on a social network.</summary>
public class SocialData(string socialID, uint userId = 0)
{
    /// <summary>The person's profile on the game's server, or 0.</summary>
    public readonly uint userId = userId;
    public readonly string socialID = socialID;
    public string name, photoURL;

    public static string basePath => (AppFiles.DataFolder + "/SocialTextures").Replace("\\", "").Trim();

    public Texture Photo { get; set; }

    /// <summary>Null for a name that cannot be that of a file.</summary>
    public string PhotoPath => AppFiles.IsPlainName(name) ? $"{basePath}/{name}.png" : null;
}
