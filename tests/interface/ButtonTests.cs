namespace Cloverfold.Tests;

public class ButtonTests
{
    [PlayTest]
    public void In_a_mirrored_list_it_is_hit_where_it_is_seen_and_scrolls_when_dragged()
    {
        Content.Write("list.yaml", """
            children:
              Page:
                Canvas: {}
                CanvasPicker: {}
                PointerHub: {}
                children:
                  List:
                    rect: { at: 200 0, size: 300 300, scale: -1 1 1 }
                    Mask: {}
                    ScrollView: { Content: Page/List/Rows }
                    children:
                      Rows:
                        rect: { anchor: top-left, size: 300 900 }
                        ColumnLayout: {}
                        children:
                          Sell: { rect: { size: 100 100 }, Image: {}, Button: {} }
            """);
        SceneStore.Load("list");
        Play.Frames(2);
        var button = SceneObject.First<Button>();
        var rows = SceneObject.First<ScrollView>().Content;
        int clicks = 0;
        button.Clicks.Add(() => clicks++);

        // The upper right corner of the list, as it is mirrored.
        Assert.Equal(new Vector2(640 + 200 + 100, 360 + 100), SimulatedPlayer.PlaceOf(button.SceneObject));
        Play.Tap("Sell");
        Assert.Equal(1, clicks);

        Play.Drag(new Vector2(940, 460), new Vector2(940, 560));
        Assert.Equal(1, clicks);
        Assert.InRange(rows.AnchoredPosition.Y, 95, 105);
        button.Interactable = false;
        Play.Drag(new Vector2(940, 400), new Vector2(940, 300));
        Play.Tap("Sell");
        Assert.Equal(1, clicks);
    }

    [PlayTest]
    [InlineData(0.3f, "Hurry")]
    [InlineData(0.8f, "Hurry Send")]
    public void The_second_half_of_a_double_tap_does_not_press_what_has_taken_the_buttons_place(float wait, string expected)
    {
        Content.Write("steps.yaml", """
            children:
              Page:
                Canvas: {}
                CanvasPicker: {}
                PointerHub: {}
                PressGuard: {}
                children:
                  Hurry: { rect: { size: 100 100 }, Image: {}, Button: {} }
                  Next: { active: false, rect: { size: 300 300 }, children: { Send: { rect: { size: 100 100 }, Image: {}, Button: {} } } }
            """);
        SceneStore.Load("steps");
        Play.Wait(1);
        var clicks = new List<string>();
        var (hurry, next) = (Play.Find("Hurry"), SceneObject.First<Canvas>().Transform.Find("Next").SceneObject);
        hurry.Get<Button>().Clicks.Add(() =>
        {
            clicks.Add("Hurry");
            hurry.SetActive(false);
            next.SetActive(true);
        });
        next.GetBelow<Button>(true).Clicks.Add(() => clicks.Add("Send"));
        Play.Tap(new Vector2(640, 360));
        Play.Wait(wait);
        Play.Tap(new Vector2(640, 360));
        Assert.Equal(expected, string.Join(' ', clicks));
    }
}
