/*
 * Starts the game from its "start" scene and checks what the player sees while the profile loads,
 * when loading fails, and when it is tried again. The tests move the game on by simulated time
 * through Play, then compare the visible texts with the state of Player.Current. A failed start
 * must leave the profile unloaded, so that "Again" can run the same path once more. The last test
 * begins in an open valley and checks the callbacks of the waiting window.
 */
namespace Cloverfold.Tests;

public class StartTests
{
    [PlayTest(WithGameContent = true)]
    public void The_title_stays_until_the_profile_is_loaded_in_the_valley()
    {
        var loadedIn = new List<string>();
        // Stores the scene key at the moment of loading, so the single entry "valley" below proves
        // both where the profile was loaded and that it was loaded once.
        Player.OnAfterLoaded += (_, _) => loadedIn.Add(SceneData.GetKey());
        SceneStore.Load("start");
        Play.Wait(0.3f);
        Play.Look("title");
        Assert.True(Play.Shows("Cloverfold"));
        Assert.Empty(loadedIn);

        Play.Wait(4);
        Assert.Equal(["valley"], loadedIn);
        Assert.True(Player.Current.Loaded, Player.Current.LastLoadError);
        Assert.False(Play.Shows("Cloverfold"));
        Valley.Tap("field");
        Assert.NotNull(Map.CurrentSelected);
    }

    [PlayTest(WithGameContent = true)]
    public void The_title_of_a_slow_machine_stays_until_all_in_view_is_there()
    {
        SceneStore.Load("start");
        var title = Play.WaitFor("Start").Get<CanvasFade>();
        Play.WaitFor("Start/Progress");
        Play.FrameLength = 0.1f;
        // Stops at the first frame in which the title begins to fade, or after 100 frames. At that
        // frame entities out of view may still be loading, but those in view may not.
        for (var i = 0; i < 100 && title.Alpha == 1; i++)
            Play.Frames(1);

        Assert.True(Player.Current.Loaded);
        Assert.Equal((true, false), (PlayerEntities.Loading, PlayerEntities.LoadingInView));
    }

    [PlayTest(WithGameContent = true)]
    public void A_scene_that_cannot_be_loaded_is_told_and_can_be_tried_again()
    {
        SceneStore.Load("start");
        var preloader = Play.WaitFor("Start").Get<Preloader>();
        preloader.RoomName = "nowhere";
        Play.Wait(1);
        Play.Look("failure");
        Assert.False(Player.Current.IsLoaded);

        preloader.RoomName = "main";
        Play.Tap("Again");
        Play.Wait(4);
        Assert.True(Player.Current.Loaded);
    }

    [PlayTest(WithGameContent = true)]
    public void A_valley_that_cannot_be_loaded_is_told_and_leaves_the_profile_alone()
    {
        SceneStore.SceneLoaded += HideValley;
        SceneStore.Load("start");
        Play.Wait(2);
        Assert.Equal((true, false), (Play.Shows("Again"), Player.Current.IsLoaded));

        SceneStore.SceneLoaded -= HideValley;
        Play.Tap("Again");
        Play.Wait(4);
        Assert.Equal((true, "valley"), (Player.Current.Loaded, SceneData.GetKey()));

        static void HideValley(Scene scene, bool isAdditive)
        {
            // Waits for "main" before renaming, so the room itself loads and the failure comes
            // from the valley. The handler is removed before "Again", so the second try meets the
            // real name.
            if (scene.Name == "main")
                PlayerSceneManager.Instance.Scenes[0].Name = "nowhere";
        }
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false, "completed")]
    [InlineData(true, "cancelled")]
    public void A_wait_gets_exactly_one_answer(bool isCancelled, string expected)
    {
        FrameTime.UtcNow = new DateTime(2030, 5, 1, 12, 0, 0, DateTimeKind.Utc);
        Valley.Open();
        var work = new TaskCompletionSource();
        var answers = new List<string>();
        GUIController.ShowAwaitUI(() => work.Task, () => answers.Add("completed"), () => answers.Add("cancelled"));
        Play.Wait(7);
        Play.Look("await");
        if (isCancelled)
            Play.Tap("Offer/Cancel");
        // In the cancelled case the work ends after the answer was given, so a late "completed"
        // would show up as a second entry.
        work.SetResult();
        Play.Wait(1);
        Assert.Equal([expected], answers);
        Assert.False(UIAwait.instance.IsOpened);
    }
}
