namespace Cloverfold.Tests;

/// <summary>Ada plays in the test's own process, which also runs the server. Ben and Ada's second computer are processes with folders of their own.</summary>
public class TwoGamesTests
{
    const string RoleVariable = "CLOVERFOLD_TEST_ROLE", ServerVariable = "CLOVERFOLD_TEST_SERVER", FarmVariable = "CLOVERFOLD_TEST_FARM";
    const uint Ada = 1001, Ben = 1002;

    static string Farm => string.Join(' ', Player.Current.level, Pantry.Count("gem"), Valley.All("field").Count, Valley.All("bakery").Count,
        string.Join(',', new SortedSet<string>(Story.Running.Split(' '))));

    [PlayTest(WithGameContent = true)]
    public void Two_running_games_become_friends_and_a_third_fetches_the_farm_of_the_first()
    {
        Action play = Environment.GetEnvironmentVariable(RoleVariable) switch
        {
            nameof(AskAdaAndGetHerGift) => AskAdaAndGetHerGift,
            nameof(FetchAdasFarm) => FetchAdasFarm,
            _ => PlayAsAda,
        };
        play();
    }

    static void PlayAsAda()
    {
        using var server = Post.Serve();
        Environment.SetEnvironmentVariable(ServerVariable, server.Address);
        Valley.Open();
        Story.Reach("first-cargo");
        Post.SignIn("ada's house");
        Environment.SetEnvironmentVariable(FarmVariable, Farm);
        Introduce("Ada", "4");

        var ben = Start(nameof(AskAdaAndGetHerGift));
        while (!ben.IsCompleted && Friend(Ben) == null)
            Post.FetchFriends();
        Assert.True(Post.Await(PlayerFriends.Current.AcceptFriendship(Ben)), ben.IsCompleted ? ben.Result : null);
        Assert.Equal(("Ben", "7"), (Friend(Ben).Name, Friend(Ben).Avatar));
        Post.Await(PlayerFriends.Current.SendGift(Ben, $$"""{"item":{{Pantry.Kind("ticket").ID}},"count":2}"""));

        var secondComputer = Start(nameof(FetchAdasFarm));
        Assert.True(ben.Result + secondComputer.Result == "", ben.Result + secondComputer.Result);
    }

    /// <summary>Runs the test again in another process, which plays this role. The result is empty, or what went wrong there.</summary>
    static Task<string> Start(string role)
    {
        Environment.SetEnvironmentVariable(RoleVariable, role);
        var method = typeof(TwoGamesTests).GetMethod(nameof(Two_running_games_become_friends_and_a_third_fetches_the_farm_of_the_first))!;
        var game = PlayTestProcess.Start(method, 0, Path.Combine(AppFiles.DataFolder, role));
        return Task.Run(async () =>
        {
            var log = game.StandardOutput.ReadToEndAsync();
            var errors = await game.StandardError.ReadToEndAsync();
            await game.WaitForExitAsync();
            return game.ExitCode == 0 ? "" : $"{role}: {errors}{await log}";
        });
    }

    static void AskAdaAndGetHerGift()
    {
        SignIn("ben's house");
        Introduce("Ben", "7");
        Assert.True(Post.Await(PlayerFriends.Current.AddFriend(Ada)));
        while (Pantry.Count("ticket") == 0)
        {
            Post.FetchFriends();
            ConfirmDialog();
        }

        Valley.StartAgain();
        TestServer.WaitUntil(static () => PlayerNetwork.IsInitialized);
        Assert.DoesNotContain(Post.Await(PlayerFriends.Current.GetGifts()), static gift => gift.data.Contains("\"count\":2"));
        Assert.Equal((2, "Ada", "4", Friendship.STATE_ACTIVE), (Pantry.Count("ticket"), Friend(Ada).Name, Friend(Ada).Avatar, Friend(Ada).PalState));
    }

    static void FetchAdasFarm()
    {
        SignIn("ada's house");
        PlayerNetwork.Current.LoadSave(Post.Await(PlayerNetwork.Current.GetSaves())[^1]);
        TestServer.WaitUntil(static () =>
        {
            ConfirmDialog();
            return Player.Current.level > 1 && Player.Current.Loaded;
        });
        Play.Wait(2);
        Assert.Equal(Environment.GetEnvironmentVariable(FarmVariable), Farm);
    }

    static void SignIn(string address)
    {
        NetworkConfig.StandInServer = Environment.GetEnvironmentVariable(ServerVariable);
        SocialManager.SocialManagerInit();
        Valley.Open("main");
        Post.SignIn(address);
    }

    static void ConfirmDialog()
    {
        if (GUIManager.IsWindowOpened<UIDialog>())
            Play.Tap("OK");
    }

    static void Introduce(string name, string portrait)
    {
        var isKnown = false;
        PlayerNetwork.OnProfileChange += _ => isKnown = true;
        PlayerNetwork.CurrentProfile.Name = name;
        PlayerNetwork.Current.SetAvatar(portrait);
        TestServer.WaitUntil(() => isKnown);
    }

    static Profile Friend(uint id) => Array.Find(PlayerFriends.Current.Friends ?? [], friend => friend.Id == id);
}
