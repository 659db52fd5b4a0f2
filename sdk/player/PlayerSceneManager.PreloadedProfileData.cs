namespace Vantor.SDK;

public partial class PlayerSceneManager
{
    /// <summary>A profile before it is loaded.</summary>
    public class PreloadedProfileData(string sceneName, Dictionary<string, string> profile)
    {
        /// <summary>The scene in which it was saved, or null.</summary>
        public readonly string SceneName = sceneName;

        public readonly Dictionary<string, string> FullProfile = profile;

        /// <summary>Gets the version that saved the profile. If it is unknown, returns false and the running version.</summary>
        public bool GetVersion(out GameVersion version)
        {
            version = GameVersion.Current;
            var text = FullProfile.GetOrDefault("ver");
            if (string.IsNullOrEmpty(text) || new GameVersion(text) is var saved && !saved.IsDefined())
                return false;
            version = saved;
            return true;
        }
    }
}
