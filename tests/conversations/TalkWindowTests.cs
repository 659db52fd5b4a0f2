/*
 * Plays talks as a player would, with taps and the Escape key, and checks what is on screen, what
 * was paid and whether the player is free afterwards. The tests open the sample page or the
 * valley, begin a talk by a button or from written text, and leave the waiting and the closing
 * checks to Talks. Cast turns the visible speakers into one string, so that order, mood and
 * listener are compared together. Window and Buns are read anew at each use and follow the current
 * state of the game.
 */
namespace Cloverfold.Tests;

public class TalkWindowTests
{
    static UIConversation Window => WindowBase.GetElement<UIConversation>();
    static double Buns => PlayerItems.Current.ItemCount("bun");

    /// <summary>Who is on screen from left to right, with the picture shown. A listener is in brackets.</summary>
    static string Cast(WindowBase window)
    {
        var speakers = window.SceneObject.GetAllBelow<UIConversationSpeaker>();
        // The order in the hierarchy need not be that on screen, so the speakers are sorted by
        // their horizontal position.
        speakers.StableSort((a, b) => a.Transform.Position.X.CompareTo(b.Transform.Position.X));
        return string.Join(' ', speakers.ConvertAll(speaker => speaker.SceneObject.GetBelow<Image>() is var image
            && image.Material == Materials.Get(MaterialType.GrayscaleLight) ? $"({image.Sprite.ObjectName})" : image.Sprite.ObjectName));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("Letter")]
    [InlineData("Plain")]
    public void Speakers_come_and_go_with_their_moods_and_the_listener_is_grey(string button)
    {
        Talks.OpenSamplePage();
        Play.Tap(button);
        // The buttons open different windows, so the topmost one is taken here instead of the
        // game's own type.
        var window = WindowBase.Opened[^1];
        // Each text is the cast during one line. The brackets move with the turn: anselm speaks
        // happily, then stands grey and neutral while otto is surprised. In the fourth line marta
        // has taken otto's place on the right.
        foreach (var cast in (string[])["anselm-happy", "(anselm-neutral) otto-surprised", "anselm-neutral (otto-neutral)", "(anselm-neutral) marta-happy", "otto-happy (marta-neutral)"])
        {
            Play.Wait(4);
            Assert.Equal(cast, Cast(window));
            // Only the game's own window is content to be tapped anywhere.
            if (button == "Plain")
                Play.Tap(new Vector2(640, 500));
            Play.Tap("Next");
        }
        Talks.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    public void One_tap_ends_the_typing_and_the_next_goes_on()
    {
        Talks.OpenSamplePage();
        Language.SwitchLanguage(LanguageCode.RU);
        Written.Talk("anselm: sample_talk_late, otto: sample_talk_me").Begin();
        Play.Wait(0.5f);
        Assert.False(Play.Shows("sample_talk_late".Localize()));
        // A double tap does no more than one tap.
        Play.Tap(new Vector2(640, 500));
        // Were this second tap taken, the talk would go on to the next line and the text checked
        // below would be gone.
        Play.Tap(new Vector2(640, 500));
        Assert.True(Play.Shows("sample_talk_late".Localize()));
        Play.Look("talk-ru");
        Play.Wait(0.5f);
        if (App.Window is HeadlessWindow screen && Play.PictureFolder == null)
        {
            // A wider screen must leave the speaker at its Left mark. The frames in between give
            // the layout time to follow.
            screen.Width = 1900;
            Play.Frames(3);
            var speaker = Window.SceneObject.GetBelow<UIConversationSpeaker>().Transform;
            Assert.Equal(speaker.Parent.Find("Left").LocalPosition, speaker.LocalPosition);
        }
        Play.Tap("Next");
        // Nothing holds a tap back when the typing has ended by itself.
        Talks.Read("sample_talk_me");
        Talks.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    public void A_paid_answer_counts_only_once_it_is_paid_and_the_talk_returns_after_the_dialog()
    {
        Talks.OpenSamplePage();
        Play.Tap("Tea");
        Play.WaitFor("sample_talk_tea".Localize());
        Play.Press(Key.Escape);
        Play.Tap("sample_talk_bun".Localize());
        Play.Wait(0.5f);
        // Without a bun the answer brings up a dialog. The talk is then hidden but not closed, so
        // Window still finds it.
        Assert.False(Window.SceneObject.ActiveSelf);
        Play.Press(Key.Escape);
        Play.Wait(1);
        Assert.Equal("adele-neutral", Cast(Window));

        PlayerItems.Current.AddItem(ItemDatabase.Get("bun"), 2);
        Play.Tap("sample_talk_bun".Localize());
        Talks.Read("sample_talk_thanks");
        // Two buns were added and the answer costs one, which leaves 1. The earlier attempt
        // without buns must have taken nothing.
        Assert.Equal(1, Buns);
        Talks.AssertPlayerIsFree();
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("{ text: 22, next: end }", true)]
    [InlineData("{ text: 22, price: [ bun 1 ] }", false)]
    public void Skipping_a_whole_talk_never_takes_a_paid_answer(string secondAnswer, bool ends)
    {
        Talks.OpenSamplePage();
        PlayerItems.Current.AddItem(ItemDatabase.Get("bun"), 2);
        // Both cases offer a first answer that costs a bun. With a free second answer, skipping
        // can take that one, jump to the end and complete the talk. With two paid answers it has
        // to stop at the question with the window open. The last node is reached in neither case,
        // so the value paid stays 0 and both buns remain.
        var talk = Written.Talk($"adele: 1, {{ adele: 2, answers: [ {{ text: 21, price: [ bun 1 ] }}, {secondAnswer} ] }}, !SetValueNode {{ key: paid, value: 1 }}");
        talk.Begin(WindowBase.GetElement(StoredClasses.Find("PlainTalkWindow", typeof(WindowBase), out _)) as IConversationView);
        Play.Wait(0.5f);
        Play.Press(Key.Escape);
        Play.Wait(0.5f);
        Assert.Equal((ends, !ends, 2, 0), (talk.IsComplete, WindowBase.Opened.Count > 0, Buns, talk.GetValue("paid")));
    }

    /// <summary>
    /// However a talk is left, the lesson must go on to its next stage. Closing the first talk may
    /// not end the second as well, or its line would never be shown and the wait for it would fail.
    /// </summary>
    [PlayTest(WithGameContent = true)]
    [InlineData("read")]
    [InlineData("skip")]
    [InlineData("close")]
    public void A_lesson_that_holds_the_controls_goes_on_when_its_talks_end(string how)
    {
        Valley.Open();
        Written.Object("""
            Tutorial: { SavegameKey: test, Stages: [ begin lesson, marta happy says sample_talk_bread, talk: [ otto: sample_talk_me ], end lesson ] }
            """).Get<Tutorial>().Begin();
        foreach (var line in (string[])["sample_talk_bread", "sample_talk_me"])
        {
            Play.WaitFor(line.Localize());
            Play.Look("lesson-" + line);
            if (how == "close")
                Window.Close(true);
            else if (how == "skip")
                Play.Tap("talk/Skip");
            else
                Talks.Read(line);
        }
        // The camera is without restrictions only if the lesson also got to its last stage, which
        // gives the controls back.
        Talks.AssertPlayerIsFree();
    }
}
