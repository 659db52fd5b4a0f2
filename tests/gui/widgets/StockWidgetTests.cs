/*
 * Checks the game's stock widgets as a player meets them: counters, the name dialog, scroll bars,
 * buttons, messages, hints, blocked windows and sprites that load late. Put makes the interface
 * root if there is none yet and clones a template into it. Tests that need a running game call
 * Valley.Open first and then act through Play, which taps, types, drags and runs frames. The waits
 * after an action let windows and animations finish before anything is compared.
 */
namespace Cloverfold.Tests;

public class StockWidgetTests
{
    static T Put<T>(string template) where T : SceneComponent
    {
        // The root is made only once, as later calls in the same test find it by its Instance. The
        // wait gives it time to settle before something is put into it.
        if (GUIManager.Instance == null)
        {
            AssetStore.Load<SceneObject>("interface/root").Clone(null);
            Play.Wait(0.3f);
        }
        return AssetStore.Load<SceneObject>(template).Clone(GUIManager.RectTransform.Child(0)).Get<T>();
    }

    /// <summary>
    /// The pairs run up, down and over the whole range of int. In the last one the distance is
    /// 4294967295, which doesn't fit an int, so the steps must not be reckoned in that type.
    /// </summary>
    [PlayTest]
    [InlineData(0, 100), InlineData(5000, 20), InlineData(int.MinValue, int.MaxValue)]
    public void A_counter_reaches_its_target_in_its_time_and_never_passes_it(int from, int target)
    {
        var counter = new SceneObject("Counter", typeof(Text)).Add<CounterText>();
        counter.text = counter.SceneObject.Get<Text>();
        counter.RunCounter(from, target);
        for (var frame = 0; frame < 60; frame++)
        {
            var shown = int.Parse(counter.text.text);
            Assert.InRange(shown, Math.Min(from, target), Math.Max(from, target));
            // Up to frame 30 the target must not be reached yet, so a counter that jumps there at
            // once fails. After 60 frames it must show the exact number.
            Assert.True(frame > 30 || shown != target);
            Play.Frames(1);
        }
        Assert.Equal($"{target}", counter.text.text);
    }

    [PlayTest(WithGameContent = true)]
    public void A_name_is_typed_at_once_stays_in_its_field_and_is_never_markup()
    {
        Valley.Open();
        Play.Tap("player/Plate");
        Play.Wait(0.4f);
        const string name = "<b>ШШШШШШШШШШШШШШШШ</b>";
        // The dialog's own limit lets in the name and just one of the three Ж, as the saved
        // nickname shows below. A limit of 60 then leaves room for the second text.
        Play.Type(name + "ЖЖЖ");
        var field = WindowBase.GetElement<UIDialog>().SceneObject.GetBelow<TextInput>();
        field.MaxLength = 60;
        Play.Type("ШШШШШШШШ");
        var room = (RectTransform)field.Label.Transform.Parent;
        // The text is longer than its field, so it has to scroll to keep the caret between the
        // left and right edges of the room.
        Assert.InRange(room.ToLocal(Play.Find("Caret").Transform.Position).X, 0, room.Rect.Max.X);
        var typed = field.text;
        Play.Press(Key.Enter);
        Play.Wait(0.4f);
        Assert.Equal(name + "ЖШШШШШШШШ", Player.Current.Nickname);
        // The tags are part of the name, so the label that shows it must not read them as markup.
        Assert.False(Play.Find(typed).Get<Text>().RichText);

        // Escape closes the dialog, and an empty field keeps the name.
        foreach (var key in new[] { Key.Escape, Key.Enter })
        {
            Play.Tap("player/Plate");
            Play.Wait(0.4f);
            Play.Press(key);
            // The window counts as closed right after the key. The wait below is only for its way
            // out, before the next tap.
            Assert.Empty(WindowBase.Opened);
            Play.Wait(0.4f);
        }
        Assert.Equal(typed, Player.Current.Nickname);

        var markup = new TextMarkup();
        // The escaped part holds a closing tag of its own, which must not end the bold text around
        // it. Zero-width spaces are taken out of the result before it is compared.
        markup.Parse($"<b>{Text.Escape("</b><color=#FF0000>x")}</b>", FontStyle.Normal, true);
        Assert.Equal("</b><color=#FF0000>x", string.Concat(markup.Plain).Replace("\u200b", ""));
    }

    [PlayTest(WithGameContent = true)]
    public void A_scroll_bar_shows_only_when_needed_and_drags_the_list()
    {
        var list = Put<ScrollView>("interface/list");
        var row = AssetStore.Load<SceneObject>("interface/paper");
        // One row fits, so there is no handle. With seven more the list is longer than its view
        // and the handle comes.
        row.Clone(list.Content);
        Play.Frames(3);
        Assert.False(Play.Shows("Handle"));
        for (var i = 0; i < 7; i++)
            row.Clone(list.Content);
        Play.Frames(3);
        var handle = Play.PlaceOf("Handle");
        Play.Drag(handle, handle - new Vector2(0, 150));
        Play.Frames(2);
        // Moving the handle down by 150 brings the list to its middle, so the whole way of the
        // handle is about 300.
        Assert.Equal(0.5f, list.NormalizedPosition.Y, 0.03f);
        Assert.Equal(handle.Y - 150, Play.PlaceOf("Handle").Y, 2f);
    }

    [PlayTest(WithGameContent = true)]
    public void A_button_grows_under_the_pointer_and_is_small_again_when_it_comes_back()
    {
        var button = Put<Button>("interface/button");
        // The pointer stays on the button after the tap, which is why it is still at 1.05.
        Play.Tap(SimulatedPlayer.PlaceOf(button.SceneObject));
        Play.Wait(0.3f);
        Assert.Equal(1.05f, button.Transform.LocalScale.X, 0.001f);
        button.SceneObject.SetActive(false);
        // The pointer leaves while the button is hidden, so the button has to go back to its
        // normal size without being told.
        Play.MoveTo(new(5, 5));
        button.SceneObject.SetActive(true);
        Play.Wait(0.3f);
        Assert.Equal(1, button.Transform.LocalScale.X, 0.001f);
    }

    [PlayTest(WithGameContent = true)]
    public void Lessons_find_the_speed_up_button_that_came_last_and_is_still_shown()
    {
        // The parts of the tuple are made from left to right, so second is the one that came last.
        var (first, second) = (Put<UISpeedUpButton>("interface/button-speed-up"), Put<UISpeedUpButton>("interface/button-speed-up"));
        Assert.Equal(second, UISpeedUpButton.Current(false));
        second.SceneObject.SetActive(false);
        Assert.Equal(first, UISpeedUpButton.Current(true));
    }

    [PlayTest(WithGameContent = true)]
    public void A_message_keeps_off_the_texts_of_an_open_window()
    {
        Valley.Open();
        var window = WindowBase.Open<UISettingsInterface>();
        Play.Wait(0.4f);
        Messages.Show("The barn is full of wheat, corn and carrots", 2.5f);
        Play.Wait(0.4f);
        var plate = (RectTransform)Play.Find("Panel/Plate").Transform;
        foreach (var text in window.SceneObject.GetAllBelow<Text>())
        {
            // The middle of the letters is taken through world space into the plate's own
            // coordinates. Only this point is tested, so the edge of a long text may still reach
            // under the plate.
            var middle = plate.ToLocal(text.Transform.ToWorld(new(text.LettersRect.Center, 0)));
            Assert.False(plate.Rect.Contains(new(middle.X, middle.Y)), text.text);
        }
    }

    [PlayTest(WithGameContent = true)]
    public void A_hint_in_a_corner_stays_on_the_screen_with_its_rewards()
    {
        Valley.Open();
        Play.Tap("player/Level");
        Play.Wait(0.5f);
        var hint = GUIManager.GetOpened<UIBaseHint>();
        Assert.Equal(PlayerExperience.CurrentLevelUpRewards.Length, hint.SceneObject.GetAllBelow<IconPrefab>().Count);
        var area = (RectTransform)hint.Transform;
        // The local place plus the upper edge of the rectangle gives the top of the hint as its
        // parent sees it, which must lie between 300 and 360.
        Assert.InRange(area.LocalPosition.Y + area.Rect.Max.Y, 300, 360);
    }

    [PlayTest(WithGameContent = true)]
    public void A_blocked_window_says_why_until_its_condition_holds()
    {
        Valley.Open();
        Put<WindowBlocker>("samples/blocker");
        Play.Frames(2);
        Valley.Reload();
        // Open returns the window even when it is blocked; IsOpened tells whether it really came
        // up. The block must also outlast the Reload above.
        Assert.False(WindowBase.Open<UISettingsInterface>().IsOpened);
        Assert.True(Play.Shows("You need level 3"));
        Player.Current.level = 3;
        Assert.True(WindowBase.Open<UISettingsInterface>().IsOpened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_sprite_is_loaded_while_it_is_shown_and_only_the_last_load_counts()
    {
        var image = new SceneObject("Picture").Add<Image>();
        var loader = image.SceneObject.Add<AddressableSpriteLoader>();
        var events = new List<string>();
        loader.OnSucceeded += () => events.Add("loaded");
        loader.OnReleased += () => events.Add("released");
        loader.Load("items/wheat");
        // Asked for before the first sprite has come. The first load is released without ever
        // being told as loaded, which is why the events below begin with "released".
        loader.Load("items", "corn");
        // The image is off while its sprite loads, so no blank rectangle is drawn.
        Assert.False(image.Enabled);
        Play.Frames(5);
        Assert.True(image.Enabled && image.Sprite == AssetStore.Load<Sprite>("items/corn"));
        image.SceneObject.SetActive(false);
        // Hiding the image lets go of its sprite at once, and showing it again starts a new load
        // of the same one.
        Assert.True(image.Sprite == null);
        image.SceneObject.SetActive(true);
        Play.Frames(5);
        Assert.Equal(["released", "loaded", "released", "loaded"], events);
    }
}
