namespace Cloverfold.Tests;

public class SeenThingsTests
{
    [PlayTest(WithGameContent = true)]
    [InlineData("apple-tree", "tool-shed", -0.35f, 1.5f, "apple-tree")]    // the crown in front of the shed, wider than the tree's cell
    [InlineData("post-yard", "coop", 1.45f, 0.66f, "post-yard")]            // the order board beside the office
    [InlineData("cottage", "windmill", 0, 1.5f, "cottage")]
    [InlineData("cottage", null, -1.65f, 3, null)]                          // grass in a corner above the roof
    [InlineData("pasture", null, 0, 0.5f, "pasture")]                       // grass inside the fence
    public void A_tap_reaches_what_is_seen_there(string front, string behind, float right, float up, string expected)
    {
        Valley.Open();
        Valley.OpenAllLand();
        foreach (var (type, place) in new[] { (front, new Vector3(5, 0, -5)), (behind, new Vector3(6.5f, 0, -3.5f)) })
            if (type != null)
            {
                var thing = Valley.All(type) is [var first, ..] ? first : Valley.Create(type);
                thing.ViewObjectPosition = place;
                thing.GetViewComponent<MapObject>().ApplyToMap();
            }
        GameCamera.Instance.ShowInstant(new(5, 0, -5));
        Play.Wait(0.5f);
        Play.Look($"{front}-{behind}");
        var picture = Valley.Find(front).ViewObjectTransform.Find("Picture");
        var seen = Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(World.OnScreen(picture.ToWorld(new Vector3(right, up, 0)))));
        Assert.Equal(expected == null ? null : Valley.Find(expected).ViewGameObject, seen);
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_on_the_hammer_over_a_tent_reaches_what_lies_behind_it()
    {
        Farm.Open(4);
        Farm.Give("coin", 500);
        var tent = Shopping.Buy("bakery");
        GUIManager.Instance.CloseAllWindows(true);
        Valley.Show(tent);
        var hammer = tent.ViewGameObject.GetAllBelow<SpritePainter>().Find(static painter => painter.SceneObject.ObjectName == "Hammer");
        var head = World.OnScreen(hammer.Transform.ToWorld(new Vector3(0, 0.3f, 0)));
        Play.Look("hammer");
        Assert.NotEqual(tent.ViewGameObject, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(head)));
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(false)]
    [InlineData(true)]
    public void A_tap_on_the_Zzz_means_its_building_unless_something_is_seen_behind(bool isFieldBehind)
    {
        Valley.Open();
        Valley.OpenAllLand();
        var (mailbox, field) = (Valley.Find("mailbox"), Valley.Find("field"));
        mailbox.ViewObjectPosition = new(6, 0, 3);
        GameCamera.Instance.ShowInstant(mailbox.ViewObjectPosition);
        var letters = mailbox.BubbleNode.GroupAdd("test", 99).AddPrefab(BubbleType.Zzz);
        Play.Wait(1);
        var at = World.OnScreen(letters.SceneObject.GetAllBelow<SpritePainter>()[^1].Bounds.Center);
        if (isFieldBehind)
        {
            field.ViewObjectPosition = GameCamera.PointScreen2World(at);
            Play.Frames(2);
        }
        Play.Look("zzz-" + isFieldBehind);
        Assert.Same((isFieldBehind ? field : mailbox).ViewGameObject, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(at)));
    }

    [PlayTest(WithGameContent = true)]
    public void A_bubble_comes_before_a_small_thing_that_waits_behind_it()
    {
        Valley.Open();
        var node = Valley.Find("mailbox").BubbleNode;
        var bubble = node.GroupAdd("test", 0).Icon(AssetStore.Load<Sprite>("items/flour"), BubbleType.Icon);
        Play.Wait(0.5f);
        var at = World.OnScreen(bubble.Transform.ToWorld(new Vector3(0, 0.44f, 0)));
        var ground = GameCamera.PointScreen2World(at - new Vector2(0, 12));
        Lessons.Begin(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"lay wheat 2 on the ground at {ground.X:0.##} 0 {ground.Z:0.##}"));
        Play.Wait(1.5f);
        Play.Look("bubble-before-find");
        Assert.Same(bubble.SceneObject, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(at)));

        // Whoever taps just as it comes back has seen only the small thing.
        node.SetHidden(true);
        Play.Wait(1);
        node.SetHidden(false);
        Play.Wait(0.2f);
        Assert.NotSame(bubble.SceneObject, Map.GetScreenPointObject(GameCamera.Camera.ScreenRay(at)));
    }

    [PlayTest(WithGameContent = true)]
    public void A_tap_that_opens_a_window_leaves_the_map_where_it_is()
    {
        Valley.Open();
        var barn = Valley.Find("barn");
        GameCamera.Instance.ShowInstant(barn.Position + new Vector3(2, 0, -2));
        Play.Frames(2);
        var before = World.OnScreen(barn.Position);
        Play.Tap(World.OnScreen(barn.Position + Vector3.UnitY));
        Play.Wait(1.5f);
        Assert.True(GUIManager.IsWindowOpened<UIStorageBase>());
        Assert.Equal(before, World.OnScreen(barn.Position));
    }
}
