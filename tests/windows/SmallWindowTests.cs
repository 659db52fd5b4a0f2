/*
 * Walks through the game's smaller windows and hints, one scenario per test, in a valley opened
 * for that test. Each scenario drives the interface by taps, keys and waits, and then checks which
 * windows and scene objects are showing. The waits matter: windows open and close over several
 * frames, so a tap or check made too early would meet the previous state. Links opened by the game
 * are read from the headless window, and language changes go through one helper.
 */
namespace Cloverfold.Tests;

public class SmallWindowTests
{
    /// <summary>
    /// Reads the headless window's list afresh on each use, so links opened after an earlier check
    /// are included.
    /// </summary>
    static List<string> Links => ((HeadlessWindow)App.Window).OpenedLinks;

    /// <summary>
    /// Waits briefly after the switch, so that what is tapped or checked next is already in the new
    /// language.
    /// </summary>
    static void Speak(LanguageCode language)
    {
        Language.SwitchLanguage(language);
        Play.Wait(0.2f);
    }

    /// <summary>
    /// Three stages: no store page means no question, an open window holds the question back, and
    /// once asked it doesn't return when the valley is reopened.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    public void Anselm_asks_for_a_rating_once_after_the_clock_and_only_with_a_store_page()
    {
        Farm.Open();
        Story.Reach("first-cargo");
        // The story is already past the clock here, so the missing store page is what keeps the
        // question away in the wait that follows.
        Assert.True(Story.IsDone("tick"));
        GUIManager.Instance.CloseAllWindows(true);
        Play.FrameLength = 0.1f;
        Play.Wait(7);
        Assert.False(GUIManager.IsWindowOpened<UIVoteInterface>());

        BundleDataBilling.Current.StorePage = "https://store.example/cloverfold";
        Valley.Reopen();
        // The settings stay open for the full seven seconds, which shows that the question doesn't
        // come up over another window.
        WindowBase.Open<UISettingsInterface>();
        Play.Wait(7);
        Assert.False(GUIManager.IsWindowOpened<UIVoteInterface>());
        // Clears away whatever else has opened and gives the question up to ten one-second
        // chances. The condition is checked before each closing, so the vote window itself isn't
        // closed once it appears.
        for (var i = 0; i < 10 && !GUIManager.IsWindowOpened<UIVoteInterface>(); i++)
        {
            GUIManager.Instance.CloseAllWindows(true);
            Play.Wait(1);
        }
        Play.Look("vote");
        Play.Tap("Body/Vote");
        Assert.Equal(["https://store.example/cloverfold"], Links);

        var asked = false;
        // An event is needed because the loop below closes windows every round: a vote window
        // could open and be gone before a check at the end. Subscribing only now leaves the first
        // question out.
        GUIManager.OnWindowOpened += window => asked |= window is UIVoteInterface;
        Valley.Reopen();
        for (var i = 0; i < 8; i++)
        {
            GUIManager.Instance.CloseAllWindows(true);
            Play.Wait(1);
        }
        Assert.False(asked);
    }

    [PlayTest(WithGameContent = true)]
    public void With_a_server_Escape_asks_before_leaving_with_or_without_a_banner()
    {
        using var server = Post.Serve();
        Valley.Open();
        TestServer.WaitUntil(static () => BannerRouter.Initialized);
        WindowBase.Open<UISettingsInterface>();
        // The first Escape only closes the settings. The question about leaving comes with the
        // next one, when no window is left to close.
        Play.Press(Key.Escape);
        Assert.Empty(WindowBase.Opened);

        Play.Press(Key.Escape);
        var picture = Play.WaitFor("quit/Body/Banner/Picture").Get<TextureImage>();
        // The picture's object exists before its texture has arrived, so the look has to wait for
        // both.
        TestServer.WaitUntil(() => picture.Texture != null);
        Play.Wait(0.6f);
        Play.Look("quit");
        // Escape on the question itself counts as staying: the window closes and the game isn't
        // asked to quit.
        Play.Press(Key.Escape);
        Play.Wait(0.5f);
        Assert.Equal((0, false), (WindowBase.Opened.Count, App.QuitAsked));

        // Without the router the second question has no banner, and it must still open and let the
        // player leave.
        EngineObject.DestroyNow(SceneObject.First<BannerRouter>());
        Speak(LanguageCode.RU);
        Play.Press(Key.Escape);
        Play.Wait(0.6f);
        Play.Look("quit-plain");
        Assert.Equal((true, false), (Play.Shows("quit_text".Localize()), App.QuitAsked));
        Play.Tap("Body/Leave");
        Assert.True(App.QuitAsked);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_a_booster_tells_what_it_does_until_the_window_closes()
    {
        Farm.Open(13);
        // A barn isn't a booster, so the window refuses it and returns false.
        Assert.False(WindowBase.GetElement<UIBooster>().Open(Valley.Find("barn")));

        // Each booster is paired with another language, and its text key is the type plus "_info",
        // for example scarecrow_info.
        foreach (var (type, language) in new[] { ("scarecrow", LanguageCode.EN), ("well", LanguageCode.RU) })
        {
            Speak(language);
            Valley.Tap(Valley.Create(type));
            Play.Wait(1.5f);
            Play.Look("booster-" + type);
            Assert.True(Play.Shows((type + "_info").Localize()));
            Play.Press(Key.Escape);
            Play.Wait(1.5f);
            Assert.False(Play.Shows((type + "_info").Localize()));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_picture_show_pays_by_level_for_two_videos_a_day()
    {
        Offers.Open(16, 0);
        Speak(LanguageCode.RU);
        GUIController.ShowBank(Item.CoinID);
        Play.WaitFor("30-picture-show/Watch");
        Play.Wait(0.6f);
        Play.Look("picture-show-ru");
        Speak(LanguageCode.EN);
        Play.Tap("30-picture-show/Question");
        Play.Wait(0.5f);
        Play.Look("picture-show-hint");
        Assert.True(Play.Shows(Language.Get("video_quest_description", "2")));
        Play.Press(Key.Escape);
        // Counted just before the videos, so the sum checked below holds only what they paid.
        var coins = Farm.Owned("coin");

        // Three videos run but only two are watched to the end. The total of 200 coins and the 2/2
        // counter show that the skipped one neither pays nor uses up a turn.
        foreach (var ending in new[] { "Skip", "Finish", "Finish" })
        {
            Play.WaitFor("30-picture-show/Watch");
            Play.Wait(0.5f);
            Play.Tap("30-picture-show/Watch");
            Play.WaitFor(ending);
            Play.Wait(0.4f);
            Play.Tap(ending);
            Play.Wait(1);
        }

        Play.Look("picture-show-over");
        Assert.Equal(coins + 200, Farm.Owned("coin"));
        Assert.True(Play.Shows(Language.Get("video_quest_title", "2/2")));
        // With both turns used, the button to watch is gone, while the bargain beside it still
        // works.
        Assert.False(Play.Shows("30-picture-show/Watch"));
        Play.Tap("10-bargain/Name");
        Assert.True(GUIManager.IsWindowOpened<UIStarterPackOffer>());
        Play.Wait(0.5f);
        Play.Look("first-bargain");
    }

    [PlayTest(WithGameContent = true)]
    public void A_goods_hint_offers_to_sell_it_only_over_the_stall()
    {
        Market.Open();
        Farm.Give("corn", 25);
        Valley.Tap(Market.Stall);
        Play.Wait(0.6f);
        var stall = GUIManager.GetOpened<StallWindow>().SceneObject;
        var corn = stall.GetAllBelow<StorageItemPrefab>().Find(cell => cell.Entry == Farm.Good("corn"));

        // Tapped by position, since the cells on the shelf share the same child names and a path
        // alone wouldn't tell which good is meant.
        Play.Tap(SimulatedPlayer.PlaceOf(corn.Transform.Find("Explain").SceneObject));
        Play.Wait(0.5f);
        Play.Look("sell-hint");
        // Opening the hint must not select the good; only its Sell button does that.
        Assert.Null(stall.Get<UIComponentItemLoader>().selectedItem);
        Play.Tap("item-hint/Sell");
        Assert.Equal(Farm.Good("corn"), stall.Get<UIComponentItemLoader>().selectedItem.Data);

        WindowBase.Open<UISettingsInterface>();
        Play.Wait(0.5f);
        // The same hint for the same good, now over the settings: it shows, but has no Sell button
        // because no stall is on top.
        WindowBase.GetElement<UIItemHint>().Init(Farm.Good("corn"), Play.Find("Rate").Transform);
        Play.Wait(0.5f);
        Assert.Equal((true, false), (Play.Shows("item-hint"), Play.Shows("item-hint/Sell")));
    }

    [PlayTest(WithGameContent = true)]
    public void The_albums_hint_survives_the_tap_that_opens_it_and_goes_with_the_next()
    {
        Farm.Open(12);
        Ruins.Mend("school");
        WindowBase.Open<UIPlayerItemsCollections>();
        Play.Wait(0.8f);

        Play.Tap("Gift");
        Play.Wait(0.5f);
        Play.Look("album-hint");
        Assert.NotNull(Play.Find("Sheet/Items").GetBelow<ItemPrefab>().Entry);
        // A star switches the open sheet from the list of items to the information, so the two are
        // never checked as showing together.
        Play.Tap("Stars/Star");
        Play.Wait(0.5f);
        Play.Look("album-info");
        Assert.Equal((true, false), (Play.Shows("Sheet/Info"), Play.Shows("Sheet/Items")));
        Play.Tap("Body/Heading");
        Assert.False(Play.Shows("Place/Sheet"));
    }

    /// <summary>
    /// While the attic is open, the world camera is off and a still picture of the valley stands in
    /// for it. Leaving must undo both, and so must a reload of the valley made from inside the
    /// attic.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    public void The_valley_is_not_drawn_behind_the_attic_and_comes_back_with_Escape()
    {
        Farm.Open(7);
        Ruins.Mend("attic");
        GUIManager.Instance.CloseAllWindows(true);
        var world = GameCamera.MainCamera;
        var frozen = WindowBase.GetElement<CachedBackgroundScreenshotWindow>();

        UIMerge.Visit(MergeContext.Current);
        Play.Wait(1.5f);
        Assert.Equal((false, true), (world.Enabled, frozen.IsActiveAndEnabled));
        // Kept so that the end of the test can check that this texture was destroyed, not merely
        // hidden.
        var picture = frozen.Rendered.Value.Texture;
        Play.Look("frozen-attic");
        // Hides the attic for two frames, only to get a look at the still picture behind it.
        WindowBase.GetElement<UIMerge>().SceneObject.SetActive(false);
        Play.Frames(2);
        Play.Look("frozen-valley");
        WindowBase.GetElement<UIMerge>().SceneObject.SetActive(true);

        Play.Press(Key.Escape);
        Play.Wait(1.5f);
        Play.Look("thawed-valley");
        // The local variable still holds its reference, so picture == null can only be true
        // through the engine's own comparison, which treats a destroyed object as null.
        Assert.Equal((world, world, false, true), (GameCamera.Camera, Camera.Main, frozen.IsActiveAndEnabled, picture == null));

        UIMerge.Visit(MergeContext.Current);
        Play.Wait(1);
        // Reloads with the attic still open, so the camera has to come back without the window
        // being closed by Escape.
        Valley.Reload();
        Play.Wait(1);
        Assert.True(GameCamera.MainCamera.Enabled);
    }

    [PlayTest(WithGameContent = true)]
    public void The_settings_mark_the_frame_rate_and_About_leads_back_to_them()
    {
        Farm.Open();
        Play.Tap("Main/settings");
        Play.Wait(0.5f);
        Play.Tap("Choices/30");
        Play.Look("frame-rate");
        Assert.Equal((30, true, false), (GameCamera.Instance.TargetFPS, Play.Shows("30/Chosen"), Play.Shows("Auto/Chosen")));

        Play.Tap("Links/About");
        Play.Wait(0.6f);
        Play.Tap("about/Back");
        // A single open window proves that Back closed the About page and didn't stack a second
        // settings window.
        Assert.IsType<UISettingsInterface>(Assert.Single(WindowBase.Opened));
    }

    [PlayTest(WithGameContent = true)]
    public void A_slow_load_shows_its_bar_and_cannot_be_closed_while_a_quick_one_shows_nothing()
    {
        Valley.Open("samples/pages/spare-parts");
        Play.Wait(0.5f);
        Play.Tap("Russian");
        Play.Wait(0.3f);
        Play.Look("spare-parts");
        Assert.Equal((LanguageCode.RU, true, false), (Language.CurrentLanguage, Play.Shows("Russian/Tick"), Play.Shows("English/Tick")));
        var loader = WindowBase.GetElement<UIAssetLoader>();

        Play.Tap("50-buttons/Load");
        Play.WaitFor("asset-loader/Plate");
        Play.Wait(0.6f);
        // Escape is pressed in the middle of the load, and the loader must ignore it.
        Play.Press(Key.Escape);
        Play.Look("slow-load");
        Assert.True(loader.IsOpened);
        Assert.InRange(loader.Progress.Value, 0.5, 0.99);
        // Lets the load finish by itself; the limit of 600 frames keeps a load that never ends
        // from hanging the test.
        for (var frame = 0; frame < 600 && loader.IsOpened; frame++)
            Play.Frames(1);

        var isDone = false;
        Assert.True(loader.Open(() => isDone = true, true, [new ContentReference("items/coin"), new ContentReference("items/gem")]));
        // The plate is checked on every frame, because a short flash would be missed by one check
        // at the end.
        for (var frame = 0; frame < 6; frame++)
        {
            Assert.False(Play.Shows("asset-loader/Plate"));
            Play.Frames(1);
        }
        Assert.Equal((true, false), (isDone, loader.IsOpened));
    }
}
