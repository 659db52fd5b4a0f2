namespace Cloverfold.Tests;

/// <summary>Plays the real game against a stand-in server, on several data folders one after the other.</summary>
static class Post
{
    public static ValleyPostWrapper Wrapper => (ValleyPostWrapper)SocialManager.GetSocial();

    /// <summary>Starts a server with portraits and promotions, and registers the sign-in as a game started with its address would.</summary>
    public static TestServer Serve(int port = 0, string folder = null)
    {
        var server = new TestServer(port, folder);
        server.Real.ContentFolder = AppFiles.ContentFolder;
        if (SocialManager.Socials.Count == 0)
            SocialManager.SocialManagerInit();
        return server;
    }

    /// <summary>Signs in without the dialog, and closes Anselm's greeting.</summary>
    public static void SignIn(string address)
    {
        Wrapper.SignIn(address);
        TestServer.WaitUntil(static () => PlayerNetwork.IsInitialized);
        Play.Wait(0.5f);
        WindowBase.Close<UIDialog>();
        Play.Wait(0.5f);
    }

    /// <summary>Saves, and starts the game of another computer, which is new the first time.</summary>
    public static void MoveTo(string computer)
    {
        Player.Current.Save(true);
        Preferences.Location = Path.Combine(AppFiles.DataFolder, computer);
        Valley.StartAgain();
        TestServer.WaitUntil(static () => !Wrapper.isLoggedIn || PlayerNetwork.IsInitialized);
        // The drawer that holds the friends comes with level 3.
        Player.Current.level = 3;
    }

    /// <summary>In a window, saves a picture in each language.</summary>
    public static void Look(string name)
    {
        if (Play.PictureFolder == null)
            return;
        foreach (var language in new[] { LanguageCode.RU, LanguageCode.EN })
        {
            Language.SwitchLanguage(language);
            Play.Frames(2);
            Play.Look($"{name}-{language}");
        }
    }

    /// <summary>Asks for the friend list and waits for it, and leaves another game a moment to act.</summary>
    public static void FetchFriends()
    {
        var before = PlayerFriends.Current.Friends;
        PlayerFriends.Current.UpdateFriends();
        TestServer.WaitUntil(() => PlayerFriends.Current.Friends != before);
        System.Threading.Thread.Sleep(100);
    }

    public static void WaitFor(string shown) => TestServer.WaitUntil(() => Play.Shows(shown));

    public static T Await<T>(Task<T> task)
    {
        TestServer.WaitUntil(() => task.IsCompleted);
        return task.Result;
    }

    /// <summary>Types into the open dialog and presses one of its buttons.</summary>
    public static void Answer(string text, string button)
    {
        Play.Wait(0.5f);
        Play.Tap(SimulatedPlayer.PlaceOf(WindowBase.GetElement<UIDialog>().SceneObject.GetAllBelow<TextInput>()[0].SceneObject));
        Play.Type(text);
        Play.Look("typed");
        Play.Tap(button);
        Play.Wait(0.5f);
    }
}
