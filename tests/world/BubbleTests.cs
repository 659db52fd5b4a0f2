/*
 * Plays bubbles over things in a running game and checks which group shows, how bubbles move,
 * leave, hide and take taps, and how they follow a bound list or the inventory. Many tests begin
 * with Start, which opens a world, puts one thing in it and returns that thing's bubble node; Fill
 * then adds icons to a group of the node. The thing is kept in a shared static field, so that taps
 * which pass a bubble can be counted on it. Bubbles change over frames, so most checks follow a
 * wait, and those without one demand that the change shows at once.
 */
namespace Cloverfold.Tests;

public class BubbleTests
{
    /// <summary>
    /// Replaced by each call of Start, so it belongs to the running test only after that call.
    /// </summary>
    static World.Thing thing;

    static Sprite Flour => AssetStore.Load<Sprite>("items/flour");

    static BubbleNode Start()
    {
        World.Open();
        thing = World.Put(0.5f, 0.5f, Vector3.One);
        return Bubbles.GetBubbleNode(thing.Transform);
    }

    static BubbleGroup Fill(BubbleGroup group, int count)
    {
        for (var i = 0; i < count; i++)
            group.Icon(Flour);
        return group;
    }

    /// <summary>
    /// The point is taken in the bubble's own space, so it follows its slide, tilt and scale and
    /// must be read again after the bubble has moved.
    /// </summary>
    static Vector2 MiddleOf(Bubble bubble) => World.OnScreen(bubble.Transform.ToWorld(new(0, 0.55f, 0)));

    [PlayTest(WithGameContent = true)]
    public void The_highest_priority_is_shown_and_the_next_one_follows_when_it_goes()
    {
        var node = Start();
        var high = Fill(node.GroupAdd("high", 5), 1);
        var older = Fill(node.GroupAdd("older", 1), 1);
        var newer = Fill(node.GroupAdd("newer", 1), 1);
        var neverShown = Fill(node.GroupAdd("low"), 2);
        Assert.Equal([true, false, false], [high.IsActiveAndEnabled, older.IsActiveAndEnabled, newer.IsActiveAndEnabled]);

        // A group that was never on still leaves its node when its bubbles go.
        var removals = 0;
        neverShown.OnRemove += _ => removals++;
        neverShown.ClearBubbles();
        high.RemoveGroup();
        Play.Wait(0.5f);
        // Of four groups, "older" and "newer" are left: 4 - 2 = 2. The handler hangs on "low"
        // alone, hence one removal.
        Assert.Equal((2, 1), (node.Count, removals));
        // Both have priority 1, so between equals the group added later wins.
        Assert.True(newer.IsActiveAndEnabled && !older.IsActiveAndEnabled);

        var replaced = node.GroupAdd("newer", 1);
        // Adding under a key that is in use destroys the old group and puts an empty one in its
        // place, which is active even without bubbles.
        Assert.True(newer == null && replaced.Count == 0 && node.GroupGetActive() == replaced);
        // With recreate off the existing group comes back, even though another priority is passed.
        Assert.Same(older, node.GroupAdd("older", 9, recreate: false));
    }

    [PlayTest(WithGameContent = true)]
    public void Bubbles_slide_into_a_fan_and_keep_their_pictures_upright()
    {
        var group = Fill(Start().GroupAdd(), 2);
        // The first two must have settled, so that only the third is still on its way after the
        // next half second.
        Play.Wait(1.2f);
        var third = group.Icon(Flour);
        Play.Wait(0.5f);
        Assert.InRange(third.Transform.LocalPosition.X, 0.1f, 0.6f);
        Play.Wait(0.7f);
        // Neighbours stand 20 degrees apart on a circle of radius 2: 2 * sin(20°) = 0.684. The
        // middle one of three is at 0.
        Assert.Equal([-0.684, 0, 0.684], group.GetBubbles().ConvertAll(bubble => Math.Round(bubble.Transform.LocalPosition.X, 3)));
        Assert.Equal(20, Maths.Angle(group.Transform.Up, third.Transform.Up), 0.1f);
        // The bubble itself tilts with the fan, while its icon is turned back by the same angle.
        Assert.Equal(0, Maths.Angle(group.Transform.Up, third.icon.Transform.Up), 0.1f);
    }

    [PlayTest(WithGameContent = true)]
    public void Bubbles_leave_one_after_another_and_a_new_one_keeps_the_group()
    {
        var node = Start();
        var group = Fill(node.GroupAdd(), 3);
        Play.Wait(0.5f);
        var goneAt = new List<float>();
        group.GetBubbles().ForEach(bubble => bubble.OnRemove += () => goneAt.Add(FrameTime.Now));
        group.RemoveGroup();
        // Two frames let the removal begin, so the late icon joins a group that is already
        // leaving.
        Play.Frames(2);
        var late = group.Icon(Flour);
        Play.Wait(1);
        // The three go 0.1 s apart; the tolerance of 0.04 s leaves room for a removal that falls
        // on the next frame.
        Assert.Equal(0.1f, goneAt[1] - goneAt[0], 0.04f);
        Assert.Equal(0.1f, goneAt[2] - goneAt[1], 0.04f);
        Assert.Equal([late], group.GetBubbles());
        Assert.False(group.IsRemoved);

        // Clearing and filling within one frame keeps it too.
        node.SetHidden(true);
        group.ClearBubbles();
        Fill(group, 1);
        Play.Frames(2);
        // The count is 1 and not 2, so the cleared bubble is gone and only the new one holds the
        // group.
        Assert.Equal(1, node.GroupFind().Count);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData("covered"), InlineData("hidden"), InlineData("destroyed")]
    public void A_removal_that_is_interrupted_ends_at_once(string how)
    {
        var node = Start();
        var below = Fill(node.GroupAdd("below"), 1);
        // Added after "below" with the same priority, so this is the group on show when its
        // removal is interrupted.
        var group = Fill(node.GroupAdd("leaving"), 2);
        var removals = 0;
        group.OnRemove += _ => removals++;
        Play.Wait(0.5f);
        group.RemoveGroup(5);
        if (how == "covered")
            Fill(node.GroupAdd("top", 1), 1);
        else if (how == "hidden")
            node.SetHidden(true);
        else
            EngineObject.DestroyNow(thing.SceneObject);
        // Two bubbles that leave in turn need longer than two frames, so a group that is gone by
        // now was ended at once.
        Play.Frames(2);
        Assert.True(group == null);
        Assert.Equal(1, removals);
        // The node goes with its thing in the destroyed case, so there is nothing left to ask. A
        // hidden node still names its active group.
        if (how != "destroyed")
            Assert.Same(how == "hidden" ? below : node.GroupFind("top"), node.GroupGetActive());
    }

    [PlayTest(WithGameContent = true)]
    public void Bubbles_hide_with_their_part_of_the_interface()
    {
        AssetStore.Load<SceneObject>("interface/root").Clone(null);
        var node = Start();
        var timer = node.GroupAdd().AddPrefab<BubbleTimer>();
        timer.Init(Clocks.time + 2);
        GUIManager.UIHide(this, "Bubbles");
        Play.Frames(2);
        // This node is created while the interface part is hidden, and its bubble must start out
        // hidden as well.
        var later = Fill(Bubbles.GetBubbleNode(World.Put(3.5f, 0.5f, Vector3.One).Transform).GroupAdd(), 1);
        Assert.False(timer.IsActiveAndEnabled || later.IsActiveAndEnabled);
        GUIManager.UIReset(this);
        // The timer ends after 2 s. Waiting 3.1 s shows that it stops at zero and does not count
        // below it.
        Play.Wait(3.1f);
        Assert.True(later.IsActiveAndEnabled);
        Assert.Equal("0 s", timer.textMesh.text);

        timer.Init(Clocks.time + 100);
        GUIManager.UIHide(this, "Bubbles");
        Play.Frames(2);
        // The clock jumps while the timer is hidden: 100 - 30 = 70 s. Text counted down by shown
        // frames would still be near 100.
        FrameTime.UtcNow += TimeSpan.FromSeconds(30);
        Play.Frames(2);
        GUIManager.UIReset(this);
        Play.Frames(2);
        Assert.Equal(Language.SecToTime(70), timer.textMesh.text);
    }

    [PlayTest(WithGameContent = true)]
    public void Bubbles_come_back_when_the_scene_ends_under_a_window_that_hid_them()
    {
        Valley.Open();
        GUIManager.UIHide(this, "Bubbles");
        Play.Frames(2);
        // No frame runs between the reset and the reopening, so the old scene ends before its
        // bubbles can be shown again.
        GUIManager.UIReset(this);
        Valley.Reopen();
        Assert.True(Fill(Bubbles.GetBubbleNode(Valley.Find("barn").ViewGameObject.Transform).GroupAdd(), 1).IsActiveAndEnabled);
    }

    [PlayTest(WithGameContent = true)]
    [InlineData(GameCamera.ZoomLevel.Close), InlineData(GameCamera.ZoomLevel.Far)]
    public void Each_tap_reaches_its_bubble_once_at_every_zoom(GameCamera.ZoomLevel zoom)
    {
        var group = Start().GroupAdd();
        World.Camera.Zoom(zoom, instant: true);
        var taps = new List<string>();
        var picture = group.Icon(Flour, BubbleType.Drop);
        var button = group.Icon(Flour, BubbleType.Button);
        // This icon has no action, so its tap must pass through to the thing below.
        group.Icon(Flour);
        picture.AddOnClick(() => taps.Add("picture"));
        button.AddOnClick(() => taps.Add("button"));
        Play.Wait(1.2f);
        // Measured in screen pixels at both zoom levels, so the bubbles stay large enough and far
        // enough apart to be tapped.
        Assert.InRange(Vector2.Distance(MiddleOf(picture), MiddleOf(button)), 56, 110);
        foreach (var bubble in group.GetBubbles())
        {
            Play.Tap(MiddleOf(bubble));
            Play.Wait(0.5f);
        }
        Assert.Equal(["picture", "button"], taps);
        // Three taps were made: two ended in the bubbles' actions and only the third came through.
        Assert.Equal(1, thing.Taps);

        // A button without an action passes the tap on.
        button.AddOnClick(null);
        Play.Tap(MiddleOf(button));
        Assert.Equal(2, thing.Taps);

        button.Remove();
        // The tap comes right after the removal, and the thing must not receive it in the bubble's
        // place.
        Play.Tap(MiddleOf(button));
        Assert.Equal(2, thing.Taps);
    }

    [PlayTest(WithGameContent = true)]
    public void A_mirrored_node_does_not_mirror_its_bubbles()
    {
        var text = Start().GroupAdd().AddPrefab<BubbleText>();
        text.Set(0.125f);
        text.Owner.Owner.Transform.LocalScale = new(-1, 1, 1);
        Play.Wait(0.5f);
        var (left, right) = (World.OnScreen(text.Transform.ToWorld(-Vector3.UnitX)), World.OnScreen(text.Transform.ToWorld(Vector3.UnitX)));
        // The bubble's left end must still be left of its right end on the screen, although the
        // node's x scale is -1.
        Assert.True(right.X - left.X > 80, $"{left} {right}");
        // 12.5 percent is shown as 12, not 13.
        Assert.Equal("+12%", text.textMesh.text);
    }

    /// <summary>
    /// Holds the list that the BindBubbleIcon in the written content finds by the owner name Wishes
    /// and the key Icons; renaming either breaks the binding.
    /// </summary>
    public class Wishes : SceneComponent, IViewModel
    {
        public BDList<Sprite> Icons { get; } = new();
    }

    [PlayTest]
    public void A_bound_list_of_sprites_is_shown_as_bubbles()
    {
        Content.Open("wishes.yaml", """
            Wishes: {}
            BubbleNode: {}
            BindBubbleIcon: { owner: Wishes, key: Icons, BubblePrefab: wish }
            """, "wish.yaml", "BubbleIcon: {}");
        var host = AssetStore.Load<SceneObject>("wishes").Clone(null);
        var (node, icons) = (host.Get<BubbleNode>(), host.Get<Wishes>().Icons);
        var sprite = Sprite.Create(Texture.Create(4, 4), new(0, 0, 4, 4), default);
        icons.Add(sprite);
        icons.Add(sprite);
        // No frame passes after the additions, so the binding has to react to the list's change
        // itself. The same sprite twice gives two bubbles.
        Assert.Equal(2, Bubbles.GetBubbles<BubbleIcon>(node).Count);
        icons.Clear();
        // Emptying the list takes away the group too, not just its bubbles.
        Assert.Equal(0, node.Count);
    }

    [PlayTest(WithGameContent = true)]
    public void An_item_bubble_follows_the_inventory()
    {
        Valley.Open();
        var bubble = Bubbles.GetBubbleNode(Valley.Find("barn")).GroupAdd(this, 99).AddPrefab<ItemProgressBubble>();
        var cake = ItemDatabase.Get("fair-cake");
        PlayerItems.Current.AddItem(new Item(cake, 3));
        bubble.Init(new Item(cake, 5), null);
        // 3 of 5 is too few, hence the bad colour. The figure also relies on the valley starting
        // without this item.
        Assert.Equal(("3/5", GUIItem.BadColor), (bubble.CountText.text, bubble.CountText.Color));
        PlayerItems.Current.AddItem(new Item(cake, 2));
        // Nothing is called on the bubble here: the change in the inventory alone brings it to 3 +
        // 2 = 5.
        Assert.Equal(("5/5", GUIItem.GoodColor), (bubble.CountText.text, bubble.CountText.Color));
    }
}
