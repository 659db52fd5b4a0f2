namespace Vantor.SDK;

/// <summary>Creates the social wrappers that the build names, and announces each one.</summary>
public static class SocialManager
{
    /// <summary>The registered wrappers, in the reverse of the configured order.</summary>
    public static readonly List<SocialWrapper> Socials = [];

    public static event Action<SocialWrapper> OnSocialRegister;

    public static bool IsLoggedIn => Socials.FindLast(static wrapper => wrapper.GetLogIn()) != null;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void SocialManagerInit()
    {
        Socials.Clear();
        var config = BundleManager.GetData<SocialsWrapperConfig>();
        var tags = config == null ? [] : config.socialWrappers;
        for (var i = tags.Length - 1; i >= 0; i--)
        {
            if (tags[i] == null)
                continue;
            if (tags[i].Get() is not { } type)
                EngineLog.Write("Social manager: wrapper not found.");
            else if (Activator.CreateInstance(type) is SocialWrapper { IsAvailable: true } wrapper && wrapper.GetKey() != DummySocialWrapper.Key)
                RegisterSocial(wrapper);
        }
    }

    public static void RegisterSocial(SocialWrapper wrapper)
    {
        wrapper.Init();
        Socials.Add(wrapper);
        OnSocialRegister.Execute(wrapper);
    }

    /// <summary>Without a key it returns the first wrapper. When there is none, it logs an error and returns null.</summary>
    public static SocialWrapper GetSocial(string key = null)
    {
        var found = string.IsNullOrWhiteSpace(key) && Socials.Count > 0 ? Socials[0] : Socials.FindLast(wrapper => wrapper.GetKey() == key);
        if (found == null)
            EngineLog.Error($"[SocialManagerController] GetSocial запросил незарегистрированную соцсеть \"{key}\"");
        return found;
    }

    /// <summary>Offers the function to the wrappers, the last one first, until one handles it.</summary>
    public static bool CallFunction(SocialFunction function, string message = null) =>
        Socials.FindLast(wrapper => wrapper.CallFunction(function, message)) != null;

    public static bool IsSupported(SocialFunction function) => true;
}
