/*
 * Plays out rewarded videos, interstitials and the banner, and checks what the player is paid, how
 * many views are left and whether the sound returns. A test opens a world through OpenValley or
 * OpenSample, which set the clock to a fixed morning before anything loads, then acts through
 * TapWhenShown or straight through AdsVantor. Game state is static and shared, so amounts are read
 * before an action and compared afterwards. Play.Wait lets the game run, while adding to
 * FrameTime.UtcNow jumps over a pause without playing it.
 */
namespace Cloverfold.Tests;

public class VideoTests
{
    const string Gem = "90-videos/Box/Gem", Energy = "90-videos/Box/Energy";

    static double Gems => PlayerItems.Current.Gems.Count;
    static bool IsMuted => Sound.GetCategoryVolume("SFX") == 0;

    [PlayTest(WithGameContent = true)]
    [InlineData(LanguageCode.EN)]
    [InlineData(LanguageCode.RU)]
    public void A_skipped_video_costs_nothing_and_a_finished_one_pays_once(LanguageCode language)
    {
        OpenValley(level: 3);
        Language.SwitchLanguage(language);
        // Eight seconds at level 3 bring no gem, and raising the level to 4 brings one, so the two
        // halves enclose the threshold.
        Play.Wait(8);
        Assert.False(Play.Shows(Gem));
        Player.Current.level = 4;
        // The list keeps filling after this call, so it is taken before the first video and read
        // after the second.
        var events = Recorded.Service("analytics");
        var gems = Gems;

        TapWhenShown(Gem);
        Play.Wait(1);
        Assert.True(IsMuted);
        Play.Press(Key.Escape);
        Play.WaitFor("ads_skipped".Localize());
        Play.Look($"video-skipped-{language}");
        Assert.Equal((gems, false), (Gems, IsMuted));

        TapWhenShown(Gem);
        Play.Wait(3);
        Play.Look($"video-panel-{language}");
        TapWhenShown("Finish");
        Play.Wait(30);
        Assert.Equal((gems + 1, false), (Gems, IsMuted));
        // Two videos were opened, yet one pair of lines is expected: the skipped one must leave no
        // trace here.
        Assert.Equal(["AD1", "AD ad_value=main_menu_ruby ad_source=stand-in ad_level=4"], events.FindAll(line => line.StartsWith("AD")));
        Assert.False(Play.Shows(Gem));
        Assert.Equal((int)AdsStatus.Cooldown, AdsVantor.RewardVideoStatus("main_menu_ruby"));
    }

    [PlayTest(WithGameContent = true)]
    public void From_level_seven_the_box_shows_gem_and_energy_in_turn()
    {
        OpenValley(level: 7);
        Play.WaitFor(Gem);
        Play.Wait(1);
        Play.Look("video-box");
        // The gem is on show when the loop starts, so energy and then gem again make one full
        // turn. The other offer must already be gone when the awaited one appears.
        foreach (var (shown, hidden) in new[] { (Energy, Gem), (Gem, Energy) })
        {
            Play.WaitFor(shown, 126);
            Assert.False(Play.Shows(hidden));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_second_request_is_turned_down_and_a_destroyed_button_still_pays()
    {
        OpenValley(level: 4);
        var button = MakeButton();
        // With useAsBlackList set, the filter removes what it lists: of 2 gems and 5 coins the
        // gems remain, hence gems + 2 and unchanged coins below.
        button.filterList.Add(Item.Coin);
        button.useAsBlackList = true;
        button.Init([new Item(Item.GemID, 2), new Item(Item.CoinID, 5)]);
        var (gems, coins) = (Gems, PlayerItems.Current.Coins.Count);
        TapWhenShown("Offer/Face");
        var answers = new List<bool>();
        AdsVantor.ShowRewardVideo(answers.Add, "speedup");
        // The button dies while its video is still open, so the payment cannot depend on the
        // button being alive at the end.
        EngineObject.DestroyNow(button.SceneObject);
        TapWhenShown("Finish");
        Play.Wait(1);
        Assert.Equal([false], answers);
        Assert.Equal((gems + 2, coins), (Gems, PlayerItems.Current.Coins.Count));
        // The watched video used up the one view of dig_now, while the refused request took none
        // of the three of speedup.
        Assert.Equal((0, 3), (AdsVantor.GetLeftCount("dig_now"), AdsVantor.GetLeftCount("speedup")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_video_that_fails_to_open_answers_its_caller_and_brings_the_sound_back()
    {
        OpenValley(level: 4);
        WaitFor(() => AdsVantor.videoLoaded);
        // The stand-in refuses to show two advertisements at once.
        ((StandInAds)Services.Ads).Panel = (_, _) => new TaskCompletionSource<bool>().Task;
        Services.Ads.Load(AdFormat.Interstitial, "other");
        Play.Frames(2);
        // The panel's task never completes, so this interstitial stays open to the end of the test
        // and the video requested next cannot open.
        Services.Ads.Show(AdFormat.Interstitial, "other", "");
        var answers = new List<bool>();
        AdsVantor.ShowRewardVideo(answers.Add, "speedup");
        // The sound goes off as soon as a video is requested, before it is known to open; the
        // failure therefore has to restore it.
        Assert.True(IsMuted);
        Play.Wait(10);
        Assert.Equal([false], answers);
        Assert.Equal((false, 3, true), (IsMuted, AdsVantor.GetLeftCount("speedup"), AdsVantor.videoLoaded));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void A_button_without_views_comes_back_with_them_unless_its_window_has_hidden_it(bool isHiddenByWindow)
    {
        OpenValley(level: 4);
        // Uses up the single view before the button exists, so it has to hide itself from the
        // start.
        AdsVantor.DecLeftCount("dig_now");
        var button = MakeButton();
        Assert.False(Play.Shows("Offer/Face"));
        if (isHiddenByWindow)
            button.SceneObject.SetActive(false);
        Play.Wait(6);
        // Goes from ten in the morning to ten in the evening of the same day, so the button has to
        // return without midnight being crossed.
        FrameTime.UtcNow += TimeSpan.FromHours(12);
        Play.Wait(2);
        Assert.Equal(!isHiddenByWindow, Play.Shows("Offer/Face"));
    }

    [PlayTest(WithGameContent = true)]
    public void An_interstitial_of_unknown_price_stands_in_when_no_video_is_loaded()
    {
        OpenValley(level: 1);
        // The parser passes over the first line as a header, here an empty one. The 3 is the
        // number of interstitials left, as the last assertion reads it back.
        AdsVantor.MergeTags(AdTagCsvParser.ParseCsv("\nINTER_TOTAL,1,3,,"));
        AdsVantor.ResetPool();
        Player.Current.level = 2;
        WaitFor(() => AdsVantor.RewardVideoReady("speedup"));
        // Any interstitial reported as such fails the test. The one shown has to be booked as a
        // video instead: speedup drops from 3 to 2 and INTER_TOTAL stays at 3.
        InterstitialsVantor.OnInterShown += (_, _, _) => Assert.Fail("It counted as an interstitial.");
        var answers = new List<bool>();
        AdsVantor.ShowRewardVideo(answers.Add, "speedup");
        TapWhenShown("Finish");
        Play.Wait(1);
        Assert.Equal([true], answers);
        Assert.Equal((2, 3), (AdsVantor.GetLeftCount("speedup"), AdsVantor.GetLeftCount("INTER_TOTAL")));
    }

    [PlayTest(WithGameContent = true)]
    public void A_lesson_may_skip_its_video_until_it_stops_and_another_waits_for_a_real_one()
    {
        OpenValley(level: 1);
        // At level 1 no video is loaded, so a true answer can come from this lesson alone. It
        // covers speedup but not item, and ends with Stop, which gives true, false, false.
        var skipping = StartLesson(lesson => lesson.Add<TutorialActionSkipAds>().AllowedTag = "speedup");
        var waiting = StartLesson(lesson => lesson.Add<TutorialConditionVideoLoaded>().adTag = "item");
        var answers = new List<bool>();
        AdsVantor.ShowRewardVideo(answers.Add, "speedup");
        AdsVantor.ShowRewardVideo(answers.Add, "item");
        skipping.Stop();
        AdsVantor.ShowRewardVideo(answers.Add, "speedup");
        Assert.Equal([true, false, false], answers);

        Assert.IsType<TutorialConditionVideoLoaded>(waiting.Stage);
        // At level 4 a video gets loaded, which lets the waiting lesson pass on to its pause.
        Player.Current.level = 4;
        WaitFor(() => waiting.Stage is TutorialActionPause);

        static TutorialBase StartLesson(Action<SceneObject> addStage)
        {
            // The stage under test is added before the pause, so the lesson starts on it, and
            // reaching the pause proves that it has finished. Stages have to be collected after
            // both are added and linked before Begin.
            var lesson = new SceneObject("Lesson").Add<TutorialBase>();
            addStage(lesson.SceneObject);
            lesson.SceneObject.Add<TutorialActionPause>();
            lesson.Stages = lesson.SceneObject.GetAll<TutorialStage>();
            lesson.RefreshLinks();
            lesson.Begin();
            return lesson;
        }
    }

    [PlayTest(WithGameContent = true)]
    public void The_game_shows_no_advertisement_by_itself()
    {
        var shown = Recorded.Service("advertisement");
        OpenValley(level: 10);
        Play.Wait(10);
        // The answer is ignored here. The one that counts comes an hour later, when too short a
        // pause can no longer explain a refusal.
        InterstitialsVantor.IsInterstitialAdReady();
        FrameTime.UtcNow += TimeSpan.FromHours(1);
        Play.Wait(2);
        Assert.False(InterstitialsVantor.IsInterstitialAdReady());
        Assert.Empty(shown);
    }

    [PlayTest(WithGameContent = true)]
    public void A_number_in_the_table_switches_interstitials_on_after_the_barn()
    {
        OpenValley(level: 1);
        AdsVantor.MergeTags(AdTagCsvParser.ParseCsv("header\nINTER_TOTAL,1,3,,,"));
        AdsVantor.ResetPool();
        Player.Current.level = 2;
        WaitFor(() => InterstitialsVantor.AdLoaded);
        // Being loaded is not enough: right after the start none may be shown. Four minutes later,
        // closing the barn's window with Escape brings one up.
        Assert.False(InterstitialsVantor.IsInterstitialAdReady());
        FrameTime.UtcNow += TimeSpan.FromMinutes(4);
        Valley.Tap("barn");
        Play.Press(Key.Escape);
        Play.WaitFor("Finish");
    }

    [PlayTest(WithGameContent = true)]
    public void On_the_sample_page_a_closed_window_brings_an_interstitial_and_a_clover_once_a_minute()
    {
        OpenSample();
        WaitFor(() => InterstitialsVantor.AdLoaded);
        OpenAndCloseNote();
        Assert.False(Play.Shows("Skip"));
        // The first closed window came too early for an interstitial; a minute later the next one
        // brings it. The third follows within seconds of that and must again bring none.
        FrameTime.UtcNow += TimeSpan.FromSeconds(60);
        OpenAndCloseNote();
        TapWhenShown("Finish");
        Play.WaitFor("inter_button".Localize());
        Play.Wait(1);
        Play.Look("interstitial-reward");
        Play.Tap("inter_button".Localize());
        Play.Wait(4);
        OpenAndCloseNote();
        Assert.False(Play.Shows("Skip"));
        Assert.Equal((1, 2), (PlayerItems.Current.ItemCount("clover"), AdsVantor.GetLeftCount("INTER_TOTAL")));

        static void OpenAndCloseNote()
        {
            TapWhenShown("Open a window");
            Play.Wait(0.6f);
            Play.Press(Key.Escape);
            Play.Wait(1);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void On_the_sample_page_the_banner_keeps_its_rhythm_and_has_room()
    {
        OpenSample();
        Play.WaitFor("Strip");
        Play.Wait(5);
        Play.Look("banner");
        var room = (RectTransform)Play.Find("Room").Transform;
        // Counted from the strip's appearance, the checks fall at roughly 115, 122 and 132
        // seconds. It must therefore stay for nearly two minutes, be away shortly after two, and
        // be back within about ten seconds.
        foreach (var (seconds, isShown) in new[] { (110, true), (6, false), (10, true) })
        {
            FrameTime.UtcNow += TimeSpan.FromSeconds(seconds);
            Play.Wait(0.5f);
            // Local position plus YMin is the lower edge of the room, which rises by 50, from -360
            // to -310, while the strip is shown.
            Assert.Equal((isShown, isShown ? -310 : -360), (Play.Shows("Strip"), room.LocalPosition.Y + room.Rect.YMin));
        }
    }

    [PlayTest(WithGameContent = true)]
    public void On_the_sample_page_the_smart_button_prefers_its_special_reward_and_the_boost_is_earned_once()
    {
        OpenSample();
        foreach (var button in new[] { "Smart/Face", "Smart/Face", "Body/Boost" })
        {
            TapWhenShown(button);
            TapWhenShown("Finish");
            Play.Wait(0.2f);
        }
        Play.Wait(5);
        Assert.Equal((3, 1), (PlayerItems.Current.ItemCount("egg"), PlayerItems.Current.ItemCount("wheat")));
        Assert.Equal((false, true), (Play.Shows("Body/Boost"), Play.Shows("Two videos watched")));
    }

    [PlayTest(WithGameContent = true)]
    public void The_revenue_of_a_new_player_is_reported_at_each_milestone_once()
    {
        var events = Recorded.Service("analytics");
        OpenValley(level: 1);
        // This is the one payment of the test, so each later milestone has to repeat the same
        // total of 0.25.
        AdsVantor.instance.Paid(new AdInfo { Revenue = 0.25, Currency = "USD" });
        Assert.Single(events, line => line.StartsWith("ad_impression"));
        // Ten days run past the last milestone, D7, so that a report sent twice would show up.
        // Each day saves, moves the clock, reopens the valley and sends the game to the background
        // and back.
        for (var day = 1; day <= 10; day++)
        {
            Player.Current.Save(true);
            FrameTime.UtcNow += TimeSpan.FromDays(1);
            Valley.Reopen();
            GameLoop.Pause(true);
            GameLoop.Pause(false);
        }
        // The slice cuts the prefix and everything from " currency" on, leaving for instance "D1
        // value=0.25".
        Assert.Equal(["D0_EARLY value=0.25", "D0 value=0.25", "D1 value=0.25", "D3 value=0.25", "D7 value=0.25"],
            events.FindAll(line => line.StartsWith("AD_REVENUE_")).ConvertAll(line => line["AD_REVENUE_".Length..line.IndexOf(" currency")]));
        Assert.Null(PlayerData.Get<JsonObject>("ads_rev"));
        // The space after the 3 keeps a longer number that begins with 3 from matching.
        Assert.Contains(events, line => line.StartsWith("LOGIN login_day=3 "));
    }

    internal static void OpenValley(int level)
    {
        FrameTime.Zone = TimeZoneInfo.Utc;
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        Valley.Open();
        Player.Current.level = level;
    }

    static void OpenSample()
    {
        FrameTime.UtcNow = new DateTime(2024, 7, 1, 10, 0, 0);
        SceneStore.Load("advertisement");
    }

    static UIVideoButton MakeButton()
    {
        // Cloned inactive, so that the name and actionId are in place before the button wakes. The
        // name makes "Offer/Face" a valid target, and rewards are left to the caller's Init.
        var offer = AssetStore.Load<SceneObject>("interface/button-video").Clone(Play.Find("Canvas/Main").Transform, active: false);
        offer.ObjectName = "Offer";
        offer.Get<UIVideoButton>().actionId = "dig_now";
        offer.SetActive(true);
        return offer.Get<UIVideoButton>();
    }

    static void TapWhenShown(string target)
    {
        Play.WaitFor(target, 15);
        Play.Wait(0.5f);
        Play.Tap(target);
    }

    static void WaitFor(Func<bool> condition)
    {
        // Gives up after 150 waits of 0.1, about 15 seconds. The condition is evaluated once more
        // for the assertion, so it has to stay true once reached.
        for (var i = 0; i < 150 && !condition(); i++)
            Play.Wait(0.1f);
        Assert.True(condition());
    }
}
