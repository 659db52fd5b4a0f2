/*
 * Shows the windows of settings, quests, talks, gifts, collections, offers and friends. Run can
 * pick a single leg by its name, so a leg may count on OpenFarm but not on another leg. Most stops
 * open a window and leave the checks to Then and Check. Quests goes further and feeds each letter
 * and each task of the slate through one open window, adding the faults itself. Social changes
 * from signed out to signed in on the way, so its stops have a fixed order.
 */
namespace Cloverfold.Tests;

public partial class WindowTour
{
    void Settings()
    {
        // Windows that open by themselves come one after the other.
        for (var round = 0; round < 3; round++)
        {
            // The wait comes before the closing because such a window needs time to appear. Three
            // rounds let three of them come and go.
            Play.Wait(SettlingTime);
            CloseWindows();
        }
        Play.Wait(SettlingTime);
        Look("valley");
        // Check looks only at windows, so the main canvas, which lies behind them, is searched
        // here by itself.
        Faults.UnionWith(WindowFaults.Find(Play.Find("Canvas/Main")));
        Stop<UISettingsInterface>("settings");
        Stop<UILanguageSelect>("settings-language");
        Stop<UISystemInfo>("settings-about", static () =>
        {
            Hands.Tap("Main/settings");
            Hands.Tap("Links/About");
        });
        Then<UIDialog>("settings-report", static () => Hands.Tap("Body/Report"));
        Stop<UIDialog>("question", static () => GUIController.ShowDialog("valley_post".Localize(),
            [GUIController.AddMob("about_line".Localize()), GUIController.AddButtonDefault("answer_yes".Localize(), null), GUIController.AddButtonDefault("cancel".Localize(), null)]));
        Stop<UIVoteInterface>("vote");
        // Stays unfinished for as long as the stop lasts, which keeps the waiting window open
        // while it is shown and checked.
        var work = new TaskCompletionSource();
        Stop<UIAwait>("await", () =>
        {
            GUIController.ShowAwaitUI(() => work.Task, static () => { }, static () => { });
            Play.Wait(6);
        });
        // Leaves the window while the task is still pending. Only then is the task finished, so
        // that nothing waits on it when the loading screen is opened.
        Leave();
        work.SetResult();
        Stop<UIAssetLoader>("loading", static () =>
        {
            Get<UIAssetLoader>().OpenForced();
            Get<UIAssetLoader>().IsQuickLoad.Value = false;
        });
    }

    void Quests()
    {
        Stop<QuestsInterface>("quest", static () => Hands.Tap("face/Giver"));
        // Each quest has its own Try, so a letter that throws is noted under the quest's name and
        // the next quest is still read.
        foreach (var quest in QuestDatabase.EnumerateEntries())
            Try($"letter {quest.ObjectName}", () => ReadLetters(quest));
        Stop<UIQuestListWindow>("quest-book");
        Stop<UILevelUpInterface>("level-up", static () => UILevelUpInterface.Show(10, 11));
        Stop<UIAchievements>("feats");
        Stop<UiRewardableContractSelector>("slate", static () => Hands.Tap("40-slate/Face"));
        Stop<UiRewardableContractDetails>("slate-tasks", static () =>
        {
            Hands.Tap("40-slate/Face");
            Hands.Tap("board/Open");
        });
        // Must directly follow the stop slate-tasks, whose open window holds the row that
        // ReadSlate fills.
        Try("all tasks of the slate", ReadSlate);
    }

    /// <summary>Shows each task of the slate, which deals only three a day, in the open window.</summary>
    void ReadSlate()
    {
        // One row serves for all tasks. Init puts the next task in place of the last, so the
        // search for faults sees one task at a time.
        var row = Get<UiRewardableContractDetails>().SceneObject.GetBelow<UiRewardableTaskItem>();
        foreach (var data in RewardableTasksDatabase.EnumerateEntries())
        {
            var task = new RewardableTask(data);
            task.InitRewardableTask();
            row.Init(task, RewardableContracts.Current.GetRewardableContract("slate"));
            // Faults is a set, so a fault that several tasks share is noted once.
            Faults.UnionWith(WindowFaults.Find(row.SceneObject));
            task.DeInitRewardableTask();
        }
    }

    /// <summary>Shows the letter of each act that has goals in the open window.</summary>
    void ReadLetters(QuestData quest)
    {
        for (var act = 0; act < quest.Stages.Count; act++)
        {
            // An act without goals has no letter to show. Of three acts where only the second has
            // goals, just index 1 is opened.
            if (!quest.Stages[act].IsConditionalStage)
                continue;
            var run = quest.Order.Instantiate();
            // Puts the new run straight into this act by loading a saved state that holds only the
            // act's index, so the acts before it need not be played.
            run.Deserialize(new JsonObject { ["s"] = act });
            var window = Get<QuestsInterface>();
            window.Open(run, false);
            // Shorter than SettlingTime because it is spent on every letter. At the frame length
            // of 1/20 that Run sets, it makes six frames.
            Play.Wait(0.3f);
            // The quest's name is put in front because one window shows all letters. The act is
            // not named, so the same fault in two acts of a quest gives one entry.
            foreach (var fault in WindowFaults.Find(window.SceneObject))
                Faults.Add($"{quest.ObjectName}: {fault}");
            if (window.SceneObject.GetAllBelow<UIQuestObjective>().Exists(static goal => goal.Description.Value == ""))
                Faults.Add($"{quest.ObjectName}: a goal in the letter has no text");
            // The run was made only for this letter. It is destroyed at once, so that runs do not
            // pile up over all acts and quests.
            EngineObject.DestroyNow(run.SceneObject);
        }
    }

    void Talking()
    {
        Stop<UIComics>("comics", static () => Get<UIComics>().TryShow("opening"));
        Stop<UIConversation>("talk", static () =>
        {
            Lessons.Begin("talk: [ anselm: bench_weather_1, adele: bench_hm ]", "Talk");
            Play.Wait(2);
        });
        Stop<UIDialogueTree>("talk-bench", static () =>
        {
            Event.FindByGUID("bench").Activate(null);
            Play.Wait(2);
        });
        // Declared outside the stop because the lesson runs on through the next two steps and is
        // stopped after them.
        Tutorial lesson = null;
        Stop<UITutorialInterface>("lesson-speaker", () =>
        {
            // A giver who has waited for the end of the talks comes first.
            Story.Listen();
            // The steps after this follow the script: Marta's line is the speaker, Next leads to
            // the welcome card, and a tap on the card leads to the film.
            lesson = Lessons.Begin("begin lesson, marta tells lesson_sweep, welcome otto back to bakery, film feedChicken, end lesson");
        });
        Then<UITutorialController>("lesson-card", static () => Hands.Tap("Speech/Next"));
        Then<UITraningAnimation>("lesson-film", static () => Play.Tap("card_welcome".Localize()));
        // The tour goes no further than the film, so the lesson is ended by hand before the next
        // leg.
        lesson.Stop();
    }

    void Gifts()
    {
        Stop<UIDailyBonus>("morning-gift", "mailbox");
        Then<UIBaseHint>("morning-gift-hint", static () => GUIController.ShowHint(Hands.Find("Mailbox").Transform, new HintData { description = "about_line", items = Pantry.Amounts("coin 250, plank 2") }));
        Stop<UIWelcomeBonus>("welcome-basket", static () => Get<UIWelcomeBonus>().OpenForced());
        Stop<UIReturnRewardWindow>("welcome-back", static () => Get<UIReturnRewardWindow>().OpenForced());
        Stop<UIDoubleReward>("double-reward", static () => Get<UIDoubleReward>().Show([.. Pantry.Amounts("coin 250, plank 2")], "double_reward", "Default"));
        Stop<ItemDropInterface>("received-item", static () => RewardController.RewardRequest([new(Farm.Good("plank"), 2)], null, "daily_bonus"));
        Stop<ItemDropInterfaceCount>("new-piece", static () => Get<ItemDropInterfaceCount>().Show(new Item(Farm.Good("tea-tin"), 1)));
        Stop<UILootbox>("parcel", static () =>
        {
            new LootboxBuilder(1000).SetPresetReward(Pantry.Amounts("plank 2, coin 78")).TryOpen();
            Play.Wait(1.5f);
        });
        Stop<UIRewardBox>("gift-box", static () => TriggerDatabase.Get("parcel").Fire(0, 1, null));
    }

    void Collections()
    {
        // Given before the first stop, because the notice, the reward and the pages of the album
        // all show these pieces.
        Album.GivePieces("lost-letters", missing: 3);
        Album.GivePieces("meadow-finds");
        Stop<UIPlayerCollectionsNotification>("album-notice");
        Stop<UIPlayerItemsCollections>("album", Album.Open);
        Then<UICollectionsReward>("album-reward", static () => Hands.Tap("Take"));
        Stop<UIPlayerItemsCollections>("album-letters", static () =>
        {
            Album.Open();
            Hands.Tap("Arrows/Next");
        });
        Stop<UILootboxRewardExt>("lost-property", static () =>
        {
            Album.Open();
            Hands.Tap(Album.Window.SceneObject.GetBelow<UICollectionLootboxItem>().Transform.Find("Buy").SceneObject);
            // The window opens before its reward is fully shown, so waiting for the window alone
            // would take the picture too early.
            Hands.WaitUntil(static () => Get<UILootboxRewardExt>().WindowMode.Value == UILootboxReward.Mode.Complete);
        });
        Stop<UISkins>("paint-box");
    }

    void Bargains()
    {
        Stop<UIBank>("bank-coins", static () => GUIController.ShowBank(Item.CoinID));
        Stop<UIBank>("bank-gems", static () => GUIController.ShowBank(Item.GemID));
        Stop<UIStarterPackOffer>("bargain-first", static () => Get<UIStarterPackOffer>().OpenForced());
        Stop<UISpecialOffer>("bargain", static () => Get<UISpecialOffer>().OpenForced());
        Stop<UILimitedOffers>("notices", static () => Hands.Tap("Buttons/80-notices"));
        Stop<UIQueueOffer>("trail", static () => Hands.Tap("Buttons/84-trail"));
        // Filled before the stop, so that the piggy bank has something in it when its button is
        // tapped.
        Offers.Get<MoneyBox>().TryAddCurrency(Item.CoinID, 1200);
        Stop<UIMoneyBox>("piggy-bank", static () =>
        {
            // A giver speaks as soon as the player touches something.
            Story.Listen();
            Hands.Tap("Buttons/82-piggy-bank");
        });
        Stop<UIMoneyBoxInfo>("piggy-info");
        Stop<UISubscribe>("tea-club");
        // Nothing opens the strip here. Receiving the ribbons has to bring it up within the wait
        // in Then.
        Stop<UISeasonPassPopUp>("season-strip", static () => Pantry.Give("ribbon 170"));
        Stop<UISeasonPassInfo>("season-info");
        Stop<UISeasonPassOffer>("season-offer");
        Stop<UISeasonPass>("season");
    }

    void Social()
    {
        // Has to come before SignIn, as nothing in this leg signs out again.
        Stop<UIProfileCard>("profile-signed-out", static () => Hands.Tap("Avatar/Chosen"));
        Post.SignIn("Clover Lane");
        Stop<UIProfileCard>("profile", static () =>
        {
            Hands.Tap("Avatar/Chosen");
            // The card opens before the server has answered. The picture waits until the sign of
            // loading is gone.
            TestServer.WaitUntil(static () => !Play.Shows("Page/Busy"));
        });
        Then<UIProfileCard>("profile-portraits", static () =>
        {
            Hands.Tap("Body/Change");
            // The card is open already, so Then would not wait. An empty grid would be shown
            // without this.
            TestServer.WaitUntil(static () => Play.WaitFor("Portraits/Grid").Get<GUIList>().Count > 0);
        });
        Stop<UIFriends>("friends");
        Then<UIFriends>("friends-find", static () =>
        {
            Hands.Tap("Tabs/Find");
            Post.WaitFor("Barnaby Oats");
        });
        Stop<UIFriendInvite>("friend-by-number");
        Stop<UIHotLoad>("older-valley", static () => Get<UIHotLoad>().Init(new Profile { Saves = [new SaveInfo { Data = { ["level"] = "12" } }] }, null));
        // The two stops about other valleys and the one for quitting wait for a banner, so the
        // router must be ready first.
        TestServer.WaitUntil(static () => BannerRouter.Initialized);
        Stop<InviteWindow>("other-valley-invitation", static () =>
        {
            OpenOtherValleys();
            Hands.Tap("More");
        });
        Stop<UIPartnerGames>("other-valleys", OpenOtherValleys);
        Stop<QuitWindow>("quit", static () =>
        {
            Play.Press(Key.Escape);
            WaitForBanner();
        });
    }

    static void OpenOtherValleys()
    {
        Hands.Tap("Main/settings");
        Get<UIPartnerGames>().Open();
        WaitForBanner();
    }

    static void WaitForBanner()
    {
        // The picture element exists before its texture has been loaded, so the two are waited for
        // one after the other.
        var picture = Play.WaitFor("Banner/Picture").Get<TextureImage>();
        TestServer.WaitUntil(() => picture.Texture != null);
        // Nobody presses what has just changed.
        Play.Wait(1);
    }
}
