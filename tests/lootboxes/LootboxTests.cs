using static Cloverfold.Tests.Farm;

namespace Cloverfold.Tests;

public class LootboxTests
{
    const int Parcel = 1000, Present = 1001, SmallBox = 1002;

    readonly List<Lootbox> opened = [];

    static UILootbox Window => WindowBase.GetElement<UILootbox>();
    static UILootboxRewardExt SaleWindow => WindowBase.GetElement<UILootboxRewardExt>();

    static int OwnedPieces()
    {
        var sum = 0d;
        foreach (var set in EntityCollections.Current.Collections)
            set.Data.Requests.ForEach(piece => sum += PlayerItems.Current.ItemCount(piece.id));
        return (int)sum;
    }

    static string Shown(WindowBase window) => string.Join(' ', window.SceneObject.GetAllBelow<ItemPrefab>()
        .FindAll(static cell => cell is UILootboxItem or ItemPrefabCustom).ConvertAll(static cell => cell.Entry.ObjectName));

    static void WaitForMode(UILootboxReward.Mode mode) => Gate.WaitUntil(() => SaleWindow.WindowMode.Value == mode);

    void Record() => LootboxController.OnOpen += (lootbox, _, _, _) => opened.Add(lootbox);

    [PlayTest(WithGameContent = true)]
    public void Every_fifth_guest_brings_a_parcel_whose_content_is_kept_with_a_full_shed_and_a_restart()
    {
        Gate.Open();
        Record();
        Give("thank-you-note", 4);
        Give("clay", 200);
        var guest = Gate.Guests[0];
        var planks = Owned("plank");
        TaskDatabase.Get("parcel").PremadeQuests.Add(new() { ID = 1, OwnerID = TaskDatabase.Get("parcel").ID, Rewards = [new(Good("plank"), 2), new(Good("coin"), 78)] });
        Assert.True(guest.TryCompleteQuest());
        Assert.Equal((0, planks + 2), (Owned("thank-you-note"), Owned("plank")));

        Gate.WaitUntil(() => Window.IsOpened);
        Play.Wait(0.5f);
        Play.Look("parcel-shut");
        Play.Wait(1.2f);
        Play.Look("parcel-open");
        Assert.Equal("plank coin", Shown(Window));
        Valley.Reopen();
        Assert.Equal((1, planks + 2), (opened.Count, Owned("plank")));
    }

    [PlayTest(WithGameContent = true)]
    public void Waiting_boxes_are_shown_in_order_and_each_is_collected_once_however_it_is_left()
    {
        Open(5);
        var collected = new List<string>();
        foreach (var item in (string[])["plank", "nail", "brick"])
            new LootboxBuilder(Present).SetPresetReward([new(Good(item), 3)]).SetOpenInQueue(true).SetCollectedCallback(() => collected.Add(item)).TryOpen();
        Assert.Equal((3, 3, 3), (Owned("plank"), Owned("nail"), Owned("brick")));
        Play.Wait(1.5f);
        Play.Look("present");
        Assert.Equal("plank", Shown(Window));
        Play.Tap("Cell");
        Play.Wait(1);
        Assert.Equal("nail", Shown(Window));
        Play.Press(Key.Escape);
        Play.Wait(1.5f);
        Assert.Equal("brick", Shown(Window));
        Play.Tap("Take");
        Play.Wait(0.5f);
        Assert.False(Window.IsOpened);
        Assert.Equal(["plank", "nail", "brick"], collected);
        Assert.Equal(3, Owned("plank"));

        new LootboxBuilder(Parcel).SetCollectedCallback(() => collected.Add("of the old profile")).TryOpen();
        Valley.Reload();
        Assert.False(Window.IsOpened);
        Assert.Equal(3, collected.Count);

        var lesson = Lessons.Begin("!TutorialConditionGiveLootbox { lootbox: present }");
        Play.Wait(1.5f);
        Assert.Equal((true, false), (Window.IsOpened, lesson.IsPlaying()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_refused_box_keeps_its_premade_prize_and_the_bonus_needs_its_effect()
    {
        Open(5);
        Record();
        var parcel = TaskDatabase.Get("parcel");
        parcel.PremadeQuests.Add(new() { ID = 1, OwnerID = parcel.ID, Rewards = [new(Good("wheat"), 7)] });
        LootboxData.GetLootboxRecord(Parcel).bonusRewardGenerator = TaskDatabase.Get("hello").ID;
        LootboxData.Instance.bonusReward = EffectDatabase.Get("SharpTools");
        FillBarn(6);
        Assert.False(new LootboxBuilder(Parcel).SetAddMethod(ProcessMethod.Reject).TryOpen());
        Assert.False(new LootboxBuilder(77).TryOpen());
        Assert.Empty(opened);

        Assert.True(new LootboxBuilder(Parcel).TryOpen());
        Assert.Equal((7, 10), (Owned("wheat"), Owned("gem")));
        Play.WaitFor("Members of the Tea Club get more");
        Play.Wait(1);
        Play.Look("parcel-bonus");
        Play.Tap("Cell/Club");
        Play.Wait(0.5f);
        Assert.True(WindowBase.GetElement<UISubscribe>().IsOpened);

        PlayerEffects.Current.AddTimedEffect(LootboxData.Instance.bonusReward, 1, 60, "");
        new LootboxBuilder(Parcel).SetPresetReward([new(Good("wheat"), 1)]).TryOpen();
        Assert.Equal((8, 20), (Owned("wheat"), Owned("gem")));
        new LootboxBuilder(Parcel).SetPresetReward([new(Good("wheat"), 1)]).SetImitate(true).TryOpen();
        Assert.Equal((8, 30), (Owned("wheat"), Owned("gem")));
    }

    [PlayTest(WithGameContent = true)]
    public void An_exchange_gives_one_box_for_each_whole_price_and_takes_nothing_for_an_unknown_box()
    {
        Open(5);
        Record();
        var exchange = new CCPayItemForLootbox();
        StoredFields.FromJson($$"""
            {"settings":[{"items":[{"item":{{Good("egg").ID}},"count":1},{"item":{{Good("milk").ID}},"count":1}],"lootbox":{{Present}}},
                         {"items":[{"item":{{Good("wool").ID}},"count":1}],"lootbox":77}]}
            """, exchange);
        Valley.Find("barn").AddComponent(exchange);
        Give("egg", 3);
        Give("milk", 2);
        Give("wool", 1);
        Assert.Equal((2, 1, 0, 1), (opened.Count, Owned("egg"), Owned("milk"), Owned("wool")));
    }

    [PlayTest(WithGameContent = true)]
    public void Paid_orders_are_counted_for_their_generator_through_a_reload()
    {
        var counter = new CCLootboxForTasksCompletion();
        var (post, boat) = (TaskDatabase.Get("post"), TaskDatabase.Get("boat"));
        StoredFields.FromJson($$"""
            {"level":2,"settings":[{"taskId":{{post.ID}},"lootboxId":{{Parcel}},"tasksToOpen":3},{"taskId":-1,"lootboxId":{{Present}},"tasksToOpen":2}]}
            """, counter);
        Valley.Type("post-yard").SerializedBahaviour.ComponentsReplace([counter]);
        Open(5);
        Record();
        Pay(post, post, boat);
        Valley.Reload();
        Assert.Empty(opened);
        Pay(post, boat, post);
        Assert.Equal([Parcel, Present], opened.ConvertAll(static lootbox => lootbox.ParentId));
        Assert.Equal(LootboxLevel.Epic, opened[0].Level);

        static void Pay(params TaskData[] generators) =>
            Array.ForEach(generators, static generator => Valley.Find<EntityDelivery>("post-yard").CallOnTakeReward(new QuestInfo { Owner = generator }));
    }

    [PlayTest(WithGameContent = true)]
    public void Lost_property_is_bought_opened_and_offered_again_at_the_chances_that_it_shows()
    {
        Album.OpenSchool();
        Give("coin", 1400 - Owned("coin"));
        Album.Open();
        var offer = Album.Window.SceneObject.GetBelow<UICollectionLootboxItem>();
        Hands.Tap(offer.Transform.Find("Buy").SceneObject);
        Play.Press(Key.Escape);
        Assert.Equal((1000, 1), (Owned("coin"), OwnedPieces()));
        WaitForMode(UILootboxReward.Mode.Complete);
        Play.Wait(0.4f);
        Play.Look("lost-property");
        Assert.False(Window.IsOpened);

        Hands.Tap(SaleWindow.SceneObject.GetAllBelow<UILootboxBuyButton>()[1].SceneObject);
        Assert.Equal((0, 4), (Owned("coin"), OwnedPieces()));
        WaitForMode(UILootboxReward.Mode.Complete);
        Play.Wait(0.4f);
        Play.Look("lost-property-big");
        var shown = Shown(SaleWindow).Split(' ');
        Assert.Equal(3, shown.Length);
        Play.Tap("Take");
        Play.Wait(0.4f);
        Assert.True(Album.Window.IsOpened);
        Assert.All(shown, piece => Assert.Contains(EntityCollections.Current.Collections, set => set.Known.Contains(Good(piece))));
        Assert.Equal(UICollectionLootboxItem.CollectionLootboxMode.CannotPay, offer.ShowPriceMode.Value);

        const int Boxes = 2000;
        Dice.Seed(3);
        var generator = TaskDatabase.Get("lost-property-big");
        var drawn = new int[generator.RewardList.SourceList.Count];
        for (var i = 0; i < Boxes; i++)
            foreach (var piece in LootboxController.GenerateReward(generator.ID))
                drawn[generator.RewardList.SourceList.FindIndex(group => group.GetItems().Contains(piece.Data))]++;
        Assert.All(drawn, (count, i) => Assert.Equal(offer.DropProbability.Value[i], count * 100f / (Boxes * 3), 2f));
    }

    [PlayTest(WithGameContent = true)]
    public void The_reward_window_shows_the_newest_box_first_and_a_redraw_keeps_the_openers_callback()
    {
        Album.OpenSchool();
        StoredFields.FromJson("""{"onlyCollectionLootboxes":false}""", SaleWindow);
        StoredFields.FromJson("""{"canBeRerolled":true,"adsReRollTag":"item"}""", EntityCollections.FindLootbox(SmallBox));
        var collected = new List<string>();
        new LootboxBuilder(Present).SetPresetReward([new(Good("plank"), 1)]).SetCollectedCallback(() => collected.Add("first")).TryOpen();
        new LootboxBuilder(SmallBox).SetCollectedCallback(() => collected.Add("piece")).TryOpen();
        new LootboxBuilder(Present).SetPresetReward([new(Good("nail"), 1)]).SetCollectedCallback(() => collected.Add("newest")).TryOpen();
        foreach (var item in (string[])["plank", "nail"])
        {
            WaitForMode(UILootboxReward.Mode.CompleteAndGotMore);
            Assert.Equal(item, Shown(SaleWindow));
            Play.Press(Key.Escape);
        }
        WaitForMode(UILootboxReward.Mode.Complete);

        Record();
        Play.Tap("Swap");
        Play.WaitFor("Finish", 40);
        Play.Tap("Finish");
        Gate.WaitUntil(() => opened.Count == 1);
        WaitForMode(UILootboxReward.Mode.Complete);
        Assert.Equal((1, opened[0].Reward[0].Name), (OwnedPieces(), Shown(SaleWindow)));
        Assert.Equal(["first", "newest"], collected);
        Play.Tap("Take");
        Assert.Equal(["first", "newest", "piece"], collected);
    }
}
