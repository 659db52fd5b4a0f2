namespace Cloverfold.Tests;

public class BubblePileTests
{
    readonly List<string> taps = [];

    [PlayTest(WithGameContent = true)]
    public void A_bubble_with_a_number_stands_only_for_those_that_mean_the_same_and_a_tap_reaches_them_all()
    {
        Open(GameCamera.ZoomLevel.Far);
        var bread = Show("ready", BubbleType.Drop, 0);
        var bun = Show("ready", BubbleType.Drop, 0.2f);
        Show("care", BubbleType.Drop, 1.6f);
        Play.Wait(1);
        Play.Look("piles");
        Assert.Equal("ready 2, care", Seen());

        Tap(bread);
        Assert.Equal("ready, ready", string.Join(", ", taps));

        bun.Transform.Position += new Vector3(5, 0, -5);
        Play.Frames(2);
        Assert.Equal("ready, ready, care", Seen());
    }

    [PlayTest(WithGameContent = true)]
    public void Upgrades_that_never_stand_apart_can_be_tapped_once_the_view_is_near()
    {
        Open(GameCamera.ZoomLevel.Normal);
        var first = Show("upgrade", BubbleType.Upgrade, 0);
        Show("upgrade", BubbleType.Upgrade, 0.2f);
        Play.Wait(1);

        Tap(first);
        Assert.Empty(taps);
        Tap(first);

        Assert.Equal((1, "upgrade 2"), (taps.Count, Seen()));
    }

    static void Open(GameCamera.ZoomLevel zoom)
    {
        World.Open(withInterface: true);
        GameCamera.Instance.Zoom(zoom, instant: true);
        Play.Frames(2);
    }

    /// <summary>Puts a bubble on the meadow, so far to the right of the middle of the view.</summary>
    SceneObject Show(string key, BubbleType type, float right)
    {
        var owner = new SceneObject(key);
        owner.Transform.Position = GameCamera.PointCamera() + right * new Vector3(0.7f, 0, -0.7f);
        Bubbles.GetBubbleNode(owner.Transform).GroupAdd(key).Icon(Icons.wip.GetSprite(), type).AddOnClick(() => taps.Add(key));
        return owner;
    }

    static void Tap(SceneObject owner)
    {
        Play.Tap(World.OnScreen(owner.GetBelow<BubblePile>().Transform.ToWorld(new Vector3(0, 0.3f, 0))));
        Play.Wait(1.5f);
    }

    static string Seen() => string.Join(", ", SceneObject.All<BubblePile>().FindAll(static pile => pile.IsSeen)
        .ConvertAll(static pile => $"{pile.SceneObject.GetAbove<BubbleGroup>().Key} {(pile.SceneObject.GetBelow<WorldText>() is var count && count != null ? count.text : "")}".Trim()));
}
