namespace Cloverfold.Tests;

using System.Linq;

public class PaymentDialogTests
{
    static readonly List<string> answers = [];

    static PlayerItems Inventory => PlayerItems.Current;
    static double Gems => Inventory.Gems.Count;
    static bool IsDialogOpen => GUIManager.IsWindowOpened<UIDialog>();

    static Item Bread(double count) => new(ItemDatabase.Get("bread"), count);

    /// <summary>Starts with one loaf and plenty of gems.</summary>
    static void Start(int level = 1)
    {
        Valley.Open();
        Player.Current.level = level;
        Inventory.AddItems([Bread(1 - Inventory.ItemCount("bread")), new Item(Item.GemID, 100)], null, ProcessMethod.NoCheck);
        Play.Wait(0.3f);
        GUIManager.Instance.CloseAllWindows(true);
    }

    static void Pay(bool byRequest, Item price)
    {
        if (byRequest)
        {
            var request = PaymentRequest.Create(price);
            RequestUtilities.OnComplete(request, result => answers.Add(result == RequestResult.Success ? "paid" : "declined"));
            RequestManager.SendRequest(request, SenderBuilder.Create(typeof(PaymentDialogTests), [new PaymentTag("test")]));
        }
        else
            Payment.Pay(price, () => answers.Add("paid"), () => answers.Add("declined"), null, "test");
        Play.Wait(0.4f);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false), InlineData(true)]
    public void Closing_the_offer_pays_nothing_and_a_double_click_on_buy_pays_once(bool byRequest)
    {
        Start();
        var gems = Gems;
        Pay(byRequest, Bread(3));
        Assert.True(Play.Shows(byRequest ? "1/3" : "2"));
        Play.Look($"shortage-{byRequest}");
        Play.Press(Key.Escape);
        Play.Wait(0.4f);
        Assert.Equal((gems, 1), (Gems, Inventory.ItemCount("bread")));

        Pay(byRequest, Bread(3));
        var buy = Play.RestOf("Buy");
        Play.Tap(buy);
        Play.Tap(buy);
        Play.Wait(0.4f);
        Assert.Equal(["declined", "paid"], answers);
        Assert.Equal((gems - GamePricing.ItemPrice(Bread(2)), 0), (Gems, Inventory.ItemCount("bread")));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false), InlineData(true)]
    public void Goods_that_arrive_settle_the_shortage_once_and_close_the_offer(bool afterHint)
    {
        Start();
        var gems = Gems;
        Pay(false, Bread(5));
        Inventory.AddItem(Bread(1));
        Play.Wait(0.4f);
        Assert.True(Play.Shows("3") && IsDialogOpen);
        Assert.Empty(answers);
        // The preset stops following the inventory when any window closes; the payment does not.
        if (afterHint)
        {
            GUIController.ShowHint(null, new HintData { description = "ok" });
            GUIController.ShowHint(null, default);
        }
        Inventory.AddItem(Bread(4));
        Play.Wait(0.4f);
        Assert.Equal(["paid"], answers);
        Assert.Equal((gems, 1, false), (Gems, Inventory.ItemCount("bread"), IsDialogOpen));
    }

    [PlayTest(WithGameContent = true)]
    public void The_preset_alone_gives_one_answer_and_leaves_a_following_dialog_open()
    {
        Start();
        var preset = AssetStore.Load<NeedResourcePreset>("dialogs/presets/missing-goods");
        preset.NeedResources([Bread(2)], () =>
        {
            answers.Add("accepted");
            Messages.ShowDialog("Next", null, "What now?", "Go on");
        }, () => answers.Add("declined"), null, null);
        Inventory.AddItem(Bread(1));
        Inventory.AddItem(Bread(1));
        Inventory.AddItem(Bread(1));
        Play.Wait(0.5f);
        Play.Tap("Go on");
        Play.Wait(0.5f);
        Assert.Equal(["accepted"], answers);
        Assert.False(IsDialogOpen);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false), InlineData(true)]
    public void A_payment_that_is_asked_about_shows_its_price_with_either_button(bool useConfirmButton)
    {
        Start();
        var preset = new ConfirmPaymentPreset { useConfirmButton = useConfirmButton };
        preset.ShowConfirmationWindow([new Item(Item.GemID, 37)], null, null, null);
        Play.Wait(0.5f);
        Assert.True(Play.Shows("37"));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false, "reload"), InlineData(true, "reload"), InlineData(false, "scene"), InlineData(true, "scene"), InlineData(false, "refused")]
    public void An_offer_that_cannot_be_answered_declines(bool byRequest, string why)
    {
        Start();
        var gems = Gems;
        if (why == "refused")
            WindowBase.CanOpenGlobal += _ => false;
        Pay(byRequest, Bread(3));
        if (why == "reload")
            Valley.Reload();
        else if (why == "scene")
            SceneStore.Load("empty", additive: false);
        Play.Wait(0.5f);
        Assert.Equal(["declined"], answers);
        Assert.Equal((gems, false), (Gems, IsDialogOpen));
    }

    [PlayTest(WithGameContent = true)]
    public void A_video_gives_the_last_missing_unit_and_counts_against_the_daily_views()
    {
        Start(level: 4);
        for (var i = 0; i < 600 && !AdsVantor.RewardVideoReady("item"); i++)
            Play.Wait(0.1f);
        var (gems, views) = (Gems, AdsVantor.GetLeftCount("item"));
        Pay(false, Bread(2));
        Play.Look("shortage-video");
        Play.Tap("Watch");
        Play.WaitFor("Finish", 40);
        Play.Tap("Finish");
        Play.Wait(1);
        Assert.Equal(["paid"], answers);
        Assert.Equal((gems, 0, views - 1, false), (Gems, Inventory.ItemCount("bread"), AdsVantor.GetLeftCount("item"), IsDialogOpen));
    }

    [PlayTest(WithGameContent = true)]
    public void A_reused_character_part_shows_the_new_speaker_and_runs_only_the_new_action()
    {
        Start();
        foreach (var (id, name) in new[] { (EntityDatabase.Get("otto").ID, "Otto"), (-1, "Marta") })
        {
            GUIController.ShowDialog("Mill", [GUIController.AddMobWithButton(id, "", "Hello", "Wave", () => answers.Add(name))]);
            Play.Wait(0.6f);
            Assert.True(Play.Shows(name));
            Assert.Equal(name.ToLower(), WindowBase.GetElement<UIDialog>().SceneObject.GetBelow<MobPrefabPool>().CurrentPrefab.ObjectName);
            Play.Tap("Wave");
            Play.Press(Key.Escape);
            Play.Wait(0.3f);
        }
        Assert.Equal(["Otto", "Marta"], answers);
    }

    [PlayTest(WithGameContent = true)]
    public void An_entity_list_names_its_entities_and_skips_unknown_ids()
    {
        Start();
        GUIController.ShowDialog("Who", [GUIController.AddEntitiesList("These", [Valley.Find("barn").ID, 9999, Valley.Find("tool-shed").ID])]);
        Play.Wait(0.5f);
        var cells = WindowBase.GetElement<UIDialog>().SceneObject.GetAllBelow<IconPrefab>();
        Assert.Equal(["barn".Localize(), "tool-shed".Localize()], cells.ConvertAll(cell => cell.Text.text));
        Play.Look("entity-list");
    }

    [PlayTest(WithGameContent = true)]
    public void A_timer_in_a_dialog_counts_down_ends_once_and_is_sped_up_once()
    {
        Start();
        Show(3);
        Play.Wait(5);
        Assert.True(Play.Shows("0 s"));
        Play.Press(Key.Escape);

        Show(600);
        var button = Play.RestOf("SpeedUp");
        Play.Tap(button);
        Play.Tap(button);
        Assert.Equal(["reached", "sped up"], answers);
        Assert.False(IsDialogOpen);

        static void Show(int seconds) => GUIController.ShowDialog("Mill",
            [GUIController.AddTimerProgressbar(Clocks.time + seconds, seconds, () => answers.Add("reached"), () => answers.Add("sped up"), null)]);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(3), InlineData(20)]
    public void A_dialog_with_many_items_stays_on_the_screen_and_scrolls(int count)
    {
        Start();
        var goods = new List<Item>();
        foreach (var item in ItemDatabase.EnumerateEntries())
            if (item.Icon != null && goods.Count < count)
                goods.Add(new Item(item, 2));
        var buildings = PlayerEntities.Current.GetEntities().Select(static entity => entity.ID).Take(count).ToList();
        foreach (var list in (GUIController.DialogElement[])[GUIController.AddItemsList("", goods), GUIController.AddEntitiesList("Who?", buildings),
            GUIController.AddItemsListBuy("", goods, "test")])
        {
            GUIController.ShowDialog("Many", [list, GUIController.AddButtonConfirm(null)]);
            Play.Wait(0.6f);
            Play.Look($"{count}-{list.GetType().Name}");
            Assert.True(Play.PlaceOf("Title/Ribbon/Text").Y < 720 && Play.PlaceOf("Buttons").Y > 0);
            Assert.Equal(count > 3, WindowBase.GetElement<UIDialog>().SceneObject.GetBelow<ScrollView>().VisiblePart.Y < 0.99f);
            Play.Press(Key.Escape);
            Play.Wait(0.4f);
        }
    }
}
