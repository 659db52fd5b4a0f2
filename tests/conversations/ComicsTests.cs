namespace Cloverfold.Tests;

public class ComicsTests
{
    static readonly Vector2 Middle = new(640, 360);

    static UIComics Window => WindowBase.GetElement<UIComics>();
    static int LoadedPictures => Window.SceneObject.GetAllBelow<Image>(true).FindAll(image => image.ObjectName == "Drawing" && image.Sprite != null).Count;

    [PlayTest(WithGameContent = true)]
    public void A_new_game_begins_with_the_story_of_the_letter_and_only_once()
    {
        TutorialActionOpeningComic.IsWanted = true;
        Valley.Open();
        Assert.Equal(4, LoadedPictures);
        Play.Wait(5.5f);
        Assert.True(FloatingGUI.DoesExists(Window));
        foreach (var key in (string[])["opening_storm", "opening_bag", "opening_meadow", "opening_puppy", "opening_letter"])
        {
            Assert.True(Play.Shows(key.Localize()), key);
            Play.Tap(Middle);
            Assert.False(FloatingGUI.DoesExists(Window));
            Play.Wait(1);
        }
        Assert.Equal((false, 0), (Window.SceneObject.ActiveSelf, LoadedPictures));
        Valley.Reopen();
        Assert.False(Window.IsOpened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_while_a_picture_fades_in_does_not_use_it_up()
    {
        Talks.OpenSamplePage();
        // This story has two pictures.
        Window.TryShow("chapter-8");
        TestServer.WaitUntil(static () => !Window.isLoading);
        foreach (var (pause, isOpen) in ((float, bool)[])[(0.4f, true), (0.5f, true), (0.4f, true), (0.5f, false)])
        {
            Play.Wait(pause);
            Play.Tap(Middle);
            Assert.Equal(isOpen, Window.IsOpened);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_story_with_a_least_time_stays_open_for_taps_but_not_for_Skip()
    {
        Talks.OpenSamplePage();
        Assert.False(Window.TryShow("no such story"));
        Assert.True(Window.TryShow("closing", 600, "talk_skip"));
        for (var tap = 0; tap < 3; tap++)
        {
            Play.Wait(1);
            Play.Look("closing-" + tap);
            Play.Tap(Middle);
        }
        Assert.True(Window.IsOpened);
        Play.Tap("comics/Skip");
        Assert.False(Window.IsOpened);

        Assert.True(Window.TryShow("closing", 600, "talk_skip"));
        Play.Wait(1);
        foreach (var jump in (TimeSpan[])[TimeSpan.FromDays(-1), TimeSpan.FromMinutes(10)])
        {
            FrameTime.UtcNow += jump;
            Play.Wait(1);
            Play.Tap(Middle);
            Play.Tap(Middle);
        }
        Assert.False(Window.IsOpened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_story_that_is_closed_while_it_loads_keeps_no_pictures_and_opens_again_from_its_start()
    {
        Talks.OpenSamplePage();
        Window.TryShow("opening");
        Window.Close();
        Play.Wait(1);
        Assert.Equal(0, LoadedPictures);

        Window.TryShow("opening");
        Window.Close();
        Window.TryShow("opening");
        Play.Wait(1);
        Assert.Equal((4, true, false), (LoadedPictures, Play.Shows("opening_storm".Localize()), Play.Shows("opening_bag".Localize())));
    }

    [PlayTest]
    public void Loaders_fill_the_images_of_an_issue_side_by_side_and_can_do_so_again()
    {
        const string picture = """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>""";
        Content.Open("day/day.atlas", "IsLate: true", "day/mill.svg", picture, "night/night.atlas", "IsLate: true", "night/moon.svg", picture);
        PictureCompiler.Compile(Content.Folder);
        AssetStore.Open(Content.Folder);
        var issue = Written.Object("""
            MultiIssueLoader: { monoLoaders: [ ./AddressableAtlasLoader, ./ResourceAtlasLoader ] }
            AddressableAtlasLoader: { spriteAtlasReference: day/day, spriteTable: [ { name: mill, image: A }, { name: gone, image: B } ] }
            ResourceAtlasLoader: { spriteAtlasPath: night/night, spriteTable: [ { name: moon, image: C } ] }
            children: { A: { Image: {} }, B: { Image: {} }, C: { Image: {} } }
            """);
        for (var reading = 0; reading < 2; reading++)
        {
            var loading = issue.Get<MultiIssueLoader>().LoadAsync();
            TestServer.WaitUntil(() => loading.IsCompleted);
            Assert.Equal("mill  moon", Seen());
            issue.Get<MultiIssueLoader>().Release();
            Assert.Equal("  ", Seen());
        }

        string Seen() => string.Join(' ', issue.GetAllBelow<Image>().ConvertAll(static image => image.Sprite != null ? image.Sprite.ObjectName : ""));
    }
}
