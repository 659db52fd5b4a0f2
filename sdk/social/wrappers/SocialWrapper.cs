namespace Vantor.SDK;

/// <summary>Signs the player in to one social network or games service, and tells who the player is there.</summary>
public abstract class SocialWrapper
{
    protected List<SocialData> friends = [];

    public static event Action<SocialWrapper> OnLogin, OnLogout;

    public string name => GetName();
    public bool isLoggedIn => GetLogIn();

    /// <summary>A wrapper that cannot work on this machine is not registered.</summary>
    public virtual bool IsAvailable => true;

    public virtual bool IsAutoLogin() => false;
    public abstract string GetName();

    /// <summary>The code by which the server knows the network.</summary>
    public abstract string GetKey();
    public abstract void Login(Action callback = null);
    public abstract void Logout();
    public abstract void GetGames(Action<List<SocialGame>> callback);
    public abstract string GetSocialGameId();

    /// <summary>The code by which the server finds the player again.</summary>
    public virtual string GetSocialUserId() => "";
    public abstract void GetMyInfo(Action<SocialData> callback);
    public abstract void LoadFriends(Action callback = null);

    /// <summary>Runs once, when the wrapper is registered.</summary>
    public abstract void Init();
    public virtual bool IsSupported(SocialFunction function) => false;

    /// <summary>Returns whether the wrapper has handled the function.</summary>
    public virtual bool CallFunction(SocialFunction function, string message = null) => false;
    public abstract bool GetLogIn();

    public List<SocialData> GetFriends() => friends;
    public void ChangesOnLogin() { }

    public void CallOnLogin()
    {
        LoadFriends();
        OnLogin.Execute(this);
    }

    public void CallOnLogout() => OnLogout.Execute(this);

    /// <summary>Handles the two functions that sign in and out, each only when it would change something.</summary>
    protected bool CallLoginFunction(SocialFunction function)
    {
        if (function != (GetLogIn() ? SocialFunction.logout : SocialFunction.Login))
            return false;
        if (GetLogIn())
            Logout();
        else
            Login();
        return true;
    }
}
