namespace Cloverfold.Tests;

public class SeenPriceTests
{
    static double Gems => Farm.Owned("gem");

    /// <summary>Opens a timer whose button shows a price and takes another one.</summary>
    static SceneObject Offer(int shown, int taken)
    {
        Farm.Open();
        Pantry.Give("gem 50");
        return OfferAgain(shown, taken);
    }

    static SceneObject OfferAgain(int shown, int taken)
    {
        GUIController.ShowProgress(null, Clocks.time + 3600, 3600, "Offer", () => Payment.Pay(new Item(Item.Gem, taken), null, null, null, "test"), () => shown, null);
        Play.Wait(0.4f);
        return Play.Find("Job/SpeedUp");
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("new", false)]
    [InlineData("read", true)]
    [InlineData("moved", false)]
    [InlineData("trembling", true)]
    [InlineData("uncovered", false)]
    public void A_price_that_has_not_stood_in_its_place_for_a_second_asks(string how, bool isTakenAtOnce)
    {
        var button = Offer(5, 5);
        if (how != "new")
            Play.Wait(1.5f);
        if (how is "moved" or "trembling")
            Hands.Window.Transform.LocalPosition += new Vector3(0, how == "moved" ? 80 : 3, 0);
        else if (how == "uncovered")
        {
            GUIController.ShowDialog("Over it", [GUIController.AddTextLabel("A dialog")]);
            Play.Wait(0.5f);
            Hands.Opened<UIDialog>().Close(true);
        }
        Play.Wait(0.2f);
        var gems = Gems;

        Play.Tap(SimulatedPlayer.PlaceOf(button));
        Assert.Equal(isTakenAtOnce ? 5 : 0, gems - Gems);

        if (isTakenAtOnce)
            return;
        // The second half of a slow double tap is no answer.
        Play.Wait(0.5f);
        Play.Look("question");
        var answer = Hands.Opened<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject;
        Play.Tap(SimulatedPlayer.PlaceOf(answer));
        Assert.Equal(0, gems - Gems);
        Hands.Tap(answer);
        Assert.Equal(5, gems - Gems);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(5, 4, true)]
    [InlineData(5, 6, false)]
    [InlineData(0, 5, false)]
    public void A_click_that_takes_more_gems_than_its_button_shows_is_confirmed_first(int shown, int price, bool isTakenAtOnce)
    {
        var button = Offer(shown, price);
        var gems = Gems;
        Hands.Tap(button);
        Assert.Equal(isTakenAtOnce ? price : 0, gems - Gems);
    }

    [PlayTest(WithGameContent = true)]
    public void A_button_that_was_free_at_its_last_press_asks_for_gems_once()
    {
        Hands.Tap(Offer(0, 0));
        var gems = Gems;
        foreach (var spent in (double[])[0, 5])
        {
            Hands.Tap(OfferAgain(5, 5));
            Assert.Equal(spent, gems - Gems);
            GUIManager.Instance.CloseAllWindows(true);
            Pointer.Simulate(Vector2.Zero, false);
            Play.Frames(1);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_price_under_the_finger_that_opened_its_window_asks_however_late_it_is_pressed()
    {
        var place = SimulatedPlayer.PlaceOf(Offer(5, 5));
        GUIManager.Instance.CloseAllWindows(true);
        Pointer.Simulate(place, false);
        Play.Frames(1);
        OfferAgain(5, 5);
        Play.Wait(2);
        var gems = Gems;

        Play.Tap(place);

        Assert.Equal((0, true), (gems - Gems, GUIManager.IsWindowOpened<UIDialog>()));
    }

    [PlayTest(WithGameContent = true)]
    public void A_dialog_that_offers_missing_goods_for_gems_is_question_enough()
    {
        Farm.Open();
        Pantry.Give("gem 50");
        var place = Ask();
        GUIManager.Instance.CloseAllWindows(true);
        Pointer.Simulate(place, false);
        Play.Frames(1);
        Ask();
        Play.Wait(2);
        var gems = Gems;

        Play.Tap(place);

        Assert.True(Gems < gems);

        static Vector2 Ask()
        {
            Payment.Pay(new Item(Farm.Good("bread"), 1), null, null, null, "test");
            Play.Wait(0.5f);
            return SimulatedPlayer.PlaceOf(Hands.Opened<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject);
        }
    }
}
