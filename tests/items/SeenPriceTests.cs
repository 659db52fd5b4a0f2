namespace Cloverfold.Tests;

public class SeenPriceTests
{
    static double Gems => Farm.Owned("gem");

    /// <summary>Opens a dialog with a button that shows a price, and returns that button.</summary>
    static SceneObject Offer(int gems, Action onPress)
    {
        Farm.Open();
        GUIController.ShowDialog("Offer", [GUIController.AddButtonDefault("Buy", onPress, gems > 0 ? new Item(Item.Gem, gems) : null)]);
        Play.Wait(0.4f);
        return Hands.Opened<UIDialog>().SceneObject.GetBelow<UIDialogButton>().SceneObject;
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("new", false)]
    [InlineData("read", true)]
    [InlineData("moved", false)]
    [InlineData("dearer", false)]
    [InlineData("cheaper", true)]
    [InlineData("just paid", false)]
    public void A_price_takes_a_press_only_after_it_was_in_view_for_a_second(string how, bool isTaken)
    {
        var isPressed = false;
        var button = Offer(5, () => isPressed = true);
        if (how != "new")
            Play.Wait(1.5f);
        if (how == "moved")
            Hands.Window.Transform.LocalPosition += new Vector3(0, 80, 0);
        else if (how == "just paid")
            Pantry.Take("gem 1");
        else if (how is "dearer" or "cheaper")
            Play.Find("5").Get<Text>().text = how == "dearer" ? "6" : "4";
        Play.Wait(0.2f);

        Play.Tap(SimulatedPlayer.PlaceOf(button));

        Assert.Equal(isTaken, isPressed);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(5, 5, 5)]
    [InlineData(5, 4, 4)]
    [InlineData(5, 6, 0)]
    [InlineData(0, 5, 0)]
    public void A_click_that_takes_more_gems_than_its_button_shows_is_confirmed_first(int shown, int price, int takenAtOnce)
    {
        var button = Offer(shown, () => Payment.Pay(new Item(Item.Gem, price), null, null, null, "test"));
        var gems = Gems;
        Hands.Tap(button);
        Assert.Equal(takenAtOnce, gems - Gems);
        if (takenAtOnce > 0)
            return;
        Play.Look("question");
        Hands.Confirm();
        Assert.Equal(price, gems - Gems);
    }
}
