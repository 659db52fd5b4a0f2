/*
 * Tries out single interface parts that designers can place in a layout: a price, a boost cell, a
 * goal line and a video offer. Each test writes a small layout as text, puts it into the interface
 * with a shared helper and gets back the component on its root. It then changes the game's state
 * and checks what the part shows. Parts filled through an Init call must be filled or updated
 * again after such a change, while the video part follows by itself.
 */
using static Cloverfold.Tests.Pantry;

namespace Cloverfold.Tests;

/// <summary>Parts for designers that the game's own windows leave out. Each gets a small layout over the valley.</summary>
public class WindowPartTests
{
    /// <summary>
    /// An empty window, there only so that a layout can have a window at its root for the video
    /// parts to refer to.
    /// </summary>
    public sealed class Parchment : WindowBase;

    /// <summary>
    /// T must sit on the root object of the layout. The two frames let the new parts set themselves
    /// up before a test touches them.
    /// </summary>
    static T Put<T>(string text) where T : class
    {
        var part = Lessons.Template(text).Clone(GUIManager.RectTransform);
        Play.Frames(2);
        return part.Get<T>();
    }

    [PlayTest(WithGameContent = true)]
    public void A_price_shows_what_the_player_owns_and_turns_red_when_that_is_too_little()
    {
        Farm.Open();
        // Takes away exactly what the player has, so the price starts from 0 owned.
        Take($"clover {Count("clover")}");
        var price = Put<PriceItemView>("""
            PriceItemView: { priceItem: Cell, textX: Sign }
            children:
              Cell: { Image: {}, ClickableItemPrefab: { Image: Cell, Text: Cell/Count }, children: { Count: { Text: {} } } }
              Sign: { Text: {} }
            """);
        string Shown() => price.Transform.Find("Cell/Count").SceneObject.Get<Text>().text;
        Color Sign() => price.Transform.Find("Sign").SceneObject.Get<Text>().Color;
        price.Init(new Item(Kind("clover"), 3));
        Assert.Equal(("0/3", GUIItem.BadColor), (Shown(), Sign()));
        Give("clover 3");
        price.UpdateView();
        Assert.Equal(("3/3", GUIItem.StandartColor), (Shown(), Sign()));
        price.Init(new Item(Kind("clover"), 1));
        // A price of one shows only the amount owned, so the text is "3" and not "3/1".
        Assert.Equal("3", Shown());
    }

    [PlayTest(WithGameContent = true)]
    public void A_cell_of_a_boost_names_it_and_its_button_explains_it()
    {
        Farm.Open();
        var effect = EffectDatabase.Get("QuickCrops");
        var cell = Put<EffectItemPrefab>("""
            rect: { size: 200 60 }
            EffectItemPrefab: { Image: Icon, Text: Name, infoButton: Info }
            children: { Icon: { Image: {} }, Name: { Text: {} }, Info: { rect: { at: 80 0, size: 60 60 }, Image: {}, Button: {} } }
            """);
        ((IBindableViewModel)cell).DataContext = effect;
        Assert.Equal((effect.Icon, effect.LocalizedName.Text), (cell.Image.Sprite, cell.Text.text));
        // The cell gets its boost through the binding interface alone, and that must be enough for
        // the info button too.
        Hands.Tap(cell.Transform.Find("Info").SceneObject);
        Assert.True(Play.Shows(effect.Description.Text));
    }

    [PlayTest(WithGameContent = true)]
    public void A_plain_line_of_a_goal_counts_it_and_leads_to_it_until_it_is_reached()
    {
        Farm.Open(level: 5);
        var goal = Sites.Goal("build bakery 1");
        var line = Put<QuestLine>("""
            rect: { size: 300 60 }
            QuestLine: {}
            Image: {}
            Button: {}
            BindButton: { owner: QuestLine, key: Show }
            children: { Count: { Text: {}, BindText: { owner: QuestLine, key: ProgressLabel, isLocaleTag: Disabled } } }
            """);
        string Shown() => line.SceneObject.GetBelow<Text>().text;
        line.Init(goal.GetFinalObjectivesInfo());
        Assert.Equal("0/1", Shown());
        Hands.Tap(line.SceneObject);
        Assert.NotEmpty(WindowBase.Opened);

        Valley.Create("bakery");
        GUIManager.Instance.CloseAllWindows(true);
        // The line is given fresh progress after the bakery is built, which takes it from 0/1 to
        // 1/1.
        line.Init(goal.GetFinalObjectivesInfo());
        Assert.Equal(("1/1", true), (Shown(), line.IsComplete.Value));
        var window = WindowBase.Open<UISettingsInterface>();
        // A reached goal leads nowhere: the call must neither close the settings nor open another
        // window.
        line.ShowAction();
        Assert.Equal([window], WindowBase.Opened);
    }

    [PlayTest(WithGameContent = true)]
    public void A_window_learns_when_a_video_can_be_offered()
    {
        Farm.Open(level: 4);
        // Only the first part names an action. The second has none and must stay hidden even when
        // a video is ready.
        var window = Put<Parchment>("""
            Parchment: {}
            children:
              Known: { UIVideoElement: { actionID: double_reward, window: . } }
              Unknown: { UIVideoElement: { window: . } }
            """);
        window.Open();
        WaitForVideo();
        // The next one has to be loaded first.
        AdsVantor.ShowRewardVideo(static _ => { }, "double_reward");
        Play.WaitFor("Finish");
        Play.Tap("Finish");
        // Watching uses up the loaded video, so the offer hides until the next one is ready.
        Assert.True(Hands.WaitUntil(() => States() == "Hidden Hidden", 5));
        WaitForVideo();

        // States in the order of the layout, so "Default Hidden" means that the known action is
        // offered and the unknown one is not.
        string States() => string.Join(' ', window.SceneObject.GetAllBelow<UIVideoElement>().ConvertAll(static part => part.State.Value));

        void WaitForVideo()
        {
            Assert.True(Hands.WaitUntil(static () => AdsVantor.RewardVideoReady("double_reward"), 30));
            Play.Frames(2);
            Assert.Equal("Default Hidden", States());
        }
    }
}
