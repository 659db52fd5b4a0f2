namespace Vantor.SDK;

/// <summary>Signs in through a platform's games service, which never signs out.</summary>
public class GameServiceSocialWrapper : SocialWrapper
{
    /// <summary>A platform sets this before the game starts. A desktop has none.</summary>
    public static IGameServiceSignIn Plugin { get; set; }

    public override bool IsAvailable => Plugin != null;

    public override bool IsAutoLogin() => true;
    public override string GetName() => "Games service";
    public override string GetKey() => "GMS";
    public override string GetSocialGameId() => Plugin.UserId;
    public override bool GetLogIn() => Plugin.IsAuthenticated;
    public override void Logout() { }
    public override void GetGames(Action<List<SocialGame>> callback) { }
    public override bool CallFunction(SocialFunction function, string message = null) => CallLoginFunction(function);

    public override void Init()
    {
        Plugin.Activate();
        if (GetLogIn())
            CallOnLogin();
        else if (BundleDataGameService.autoConnect)
            Plugin.SignIn(false, status => OnLoginAttempt(status, null));
    }

    public override void Login(Action callback = null)
    {
        if (!GetLogIn())
            Plugin.SignIn(true, status => OnLoginAttempt(status, callback));
    }

    public override void GetMyInfo(Action<SocialData> callback)
    {
        if (GetLogIn())
            callback?.Invoke(new SocialData(Plugin.UserId) { name = Plugin.DisplayName, photoURL = Plugin.PictureAddress });
    }

    public override void LoadFriends(Action callback = null)
    {
        if (!GetLogIn())
            return;
        Plugin.LoadFriends(() =>
        {
            friends = [];
            foreach (var friend in Plugin.Friends)
                friends.Add(new SocialData(friend.Id) { name = friend.UserName, Photo = friend.Picture });
            callback?.Invoke();
        });
    }

    void OnLoginAttempt(IGameServiceSignIn.Status status, Action callback)
    {
        if (status != IGameServiceSignIn.Status.Success || !GetLogIn())
            return;
        callback?.Invoke();
        CallOnLogin();
    }
}
