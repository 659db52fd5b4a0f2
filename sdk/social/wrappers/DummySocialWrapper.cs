namespace Vantor.SDK;

/// <summary>A wrapper for tests, which needs no network. The configuration never registers it.</summary>
public class DummySocialWrapper : SocialWrapper
{
    public const string Key = "dummy";
    const string IdKey = "social-dummy-id";

    public bool LoggedIn { get; private set; }

    public override string GetName() => "DUMMY";
    public override string GetKey() => Key;
    public override string GetSocialGameId() => "dummy-id";
    public override bool GetLogIn() => LoggedIn;
    public override bool IsSupported(SocialFunction function) => true;

    public override string GetSocialUserId()
    {
        if (string.IsNullOrWhiteSpace(PlayerPrefs.GetString(IdKey)))
            PlayerPrefs.SetString(IdKey, Guid.NewGuid().ToString());
        return PlayerPrefs.GetString(IdKey);
    }

    public override async void Init()
    {
        Log("Init");
        while (PlayerNetwork.Current == null)
            await ExTask.Wait(1);
        LoggedIn = PlayerNetwork.AutoLoginInEditor;
    }

    public override void Login(Action callback = null)
    {
        Log("Login");
        LoggedIn = true;
        callback?.Invoke();
        CallOnLogin();
    }

    public override void Logout()
    {
        Log("Logout");
        LoggedIn = false;
        PlayerPrefs.DeleteKey(IdKey);
        CallOnLogout();
    }

    public override void GetMyInfo(Action<SocialData> callback)
    {
        Log("GetMyInfo");
        callback?.Invoke(LoggedIn ? new SocialData(GetSocialUserId(), PlayerNetwork.CurrentProfileId) { name = Key } : null);
    }

    public override void LoadFriends(Action callback = null)
    {
        Log("LoadFriends");
        if (LoggedIn)
            callback?.Invoke();
    }

    public override void GetGames(Action<List<SocialGame>> callback)
    {
        Log("Get Games");
        throw new NotImplementedException();
    }

    public override bool CallFunction(SocialFunction function, string message = null)
    {
        if (function == SocialFunction.logout)
            Logout();
        else if (function == SocialFunction.Login)
            Login();
        return true;
    }

    static void Log(string step) => EngineLog.Write("--- Network Dummy Social Wrapper: " + step);
}
