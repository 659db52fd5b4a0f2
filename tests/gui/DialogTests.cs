namespace Cloverfold.Tests;

public class DialogTests
{
    static readonly List<string> told = [];

    static void Start()
    {
        AssetStore.Load<SceneObject>("interface/root").Clone(null);
        Play.Wait(0.3f);
    }

    static string Told()
    {
        var all = string.Join(", ", told);
        told.Clear();
        return all;
    }

    static void Ask(string title, GUIController.TryCloseDelegate onTryClose = null) => GUIController.ShowDialog(title,
    [
        GUIController.AddTextLabel("Really?"),
        GUIController.AddButtonRed("No", () => told.Add("no"), callOnClose: true),
        GUIController.AddButtonDefault("Yes", () => told.Add("yes")),
    ], () => told.Add($"{title} cancelled"), null, onTryClose);

    [PlayTest(WithGameContent = true)]
    public void A_dialog_that_a_cancel_action_opens_waits_for_its_own_answer()
    {
        Start();
        GUIController.ShowDialog("First", [GUIController.AddTextLabel("Leave?")], () => Ask("Second"));
        Play.Wait(0.3f);
        Play.Press(Key.Escape);
        Play.Wait(1);
        Assert.Equal("", Told());
        Play.Tap("Yes");
        Assert.Equal("yes", Told());
    }

    [PlayTest(WithGameContent = true)]
    public void The_pressed_button_answers_and_closing_cancels()
    {
        Start();
        Ask("Sell");
        Play.Tap("Yes");
        Assert.Equal("yes", Told());
        Play.Wait(0.3f);
        Assert.False(Play.Shows("Really?"));

        Ask("Sell");
        Play.Wait(0.3f);
        Play.Press(Key.Escape);
        Assert.Equal("Sell cancelled, no", Told());

        // The answer may lead to the next question.
        GUIController.ShowDialog("First", [GUIController.AddButtonConfirm(() => Ask("Second"))]);
        Play.Tap("OK");
        Play.Wait(0.3f);
        Assert.True(Play.Shows("Second"));
        Play.Tap("No");
        Assert.Equal("no", Told());
    }

    [PlayTest(WithGameContent = true)]
    public void A_dialog_that_must_be_answered_stays()
    {
        Start();
        var canClose = false;
        Ask("Sell", (out bool answer) => answer = canClose);
        Play.Wait(0.3f);
        Assert.False(Play.Shows("Close"));
        Play.Press(Key.Escape);
        Play.Tap(new Vector2(10, 10));
        Assert.True(Play.Shows("Really?"));
        canClose = true;
        Play.Tap("Yes");
        Play.Wait(0.3f);
        Assert.Equal("yes", Told());
        Assert.Empty(WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void Messages_ask_and_hear_which_button_it_was()
    {
        Start();
        Messages.ShowDialog("Rain", index => told.Add($"{index}"), "It rains.", "", "Go on");
        Play.Tap("Go on");
        Messages.ShowDialog("Rain", index => told.Add($"{index}"), "It rains.", "", "Go on");
        Play.Tap("OK");
        Messages.ShowDialogQueued("Rain", index => told.Add($"{index}"), "It rains.", "Go on");
        Play.Wait(0.5f);
        Play.Tap("Close");
        Assert.Equal("1, 0, -1", Told());
    }

    [PlayTest(WithGameContent = true)]
    public void A_hint_opens_beside_its_target_and_goes_with_the_next_tap()
    {
        Start();
        var target = new SceneObject("Target", typeof(RectTransform));
        target.Transform.SetParent(GUIManager.RectTransform, false);
        var data = new HintData { description = "Wheat", flags = [HintFlags.CleanDescription] };
        foreach (var x in new[] { -400, 400 })
        {
            ((RectTransform)target.Transform).AnchoredPosition = new(x, 100);
            GUIController.ShowHint(target.Transform, data);
            Play.Wait(0.5f);
            // On the side away from the nearer edge, with its tip at the target.
            var place = SimulatedPlayer.PlaceOf(Play.Find("hint"));
            var tip = SimulatedPlayer.PlaceOf(Play.Find("Tip"));
            var middle = SimulatedPlayer.PlaceOf(target);
            Assert.True(Math.Sign(x) == Math.Sign(middle.X - place.X) && Math.Abs(tip.X - middle.X) < 80, $"{x}: {place}, {tip}, {middle}");
            Play.Tap(new Vector2(600, 40));
            Play.Wait(0.3f);
            Assert.False(Play.Shows("Wheat"));
        }
        GUIController.ShowHint(target.Transform, data);
        GUIController.ShowHint(target.Transform, data);
        Assert.Empty(WindowBase.Opened);
    }

    class View : WindowBase, IHintView
    {
        public bool Takes;

        public bool TryDirectlyShow(Transform transform, HintData data)
        {
            told.Add(SceneObject.Tag);
            return Takes;
        }
    }

    [PlayTest]
    public void Hints_are_asked_by_their_order()
    {
        var views = new List<View>();
        foreach (var order in new[] { 5, 1, 3, 1 })
        {
            var view = new SceneObject("View") { Tag = $"{order}" }.Add<View>();
            GUIController.RegisterHint(view, order);
            views.Add(view);
        }
        GUIController.RegisterHint(views[1], 4);
        GUIController.ShowHint(null, default);
        Assert.Equal("5, 1, 3, 1", Told());
        views[2].Takes = true;
        GUIController.UnregisterHint(views[0]);
        GUIController.ShowHint(null, default);
        Assert.Equal("1, 3", Told());
    }

    [PlayTest(WithGameContent = true)]
    public void A_message_replaces_the_last_and_goes_by_itself()
    {
        Start();
        Messages.Show("First", 2.5f);
        Play.Wait(1.5f);
        Messages.Show("Second", 2.5f);
        Play.Wait(1.6f);
        Assert.True(Play.Shows("Second") && !Play.Shows("First"));
        Play.Wait(1.3f);
        Assert.False(Play.Shows("Second"));

        SoaringText.Show(7, 2.5f);
        Assert.True(Play.Shows("You need level 7"));
        Ask("Sell");
        Play.Wait(0.15f);
        Assert.False(Play.Shows("You need level 7"));
    }
}
