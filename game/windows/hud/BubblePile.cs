namespace Vantor.Game;

/// <summary>
/// Bubbles over things of one type that stand close together are shown as one, with their number, and so are the signs of all upgrades. A tap
/// collects all that is ready. For wishes and upgrades the view goes nearer, until they stand apart or it can go no nearer.
/// </summary>
public class BubblePile : BubbleButton
{
    public enum Kind { Ready, Wish, Upgrade, Animal }

    /// <summary>In units of a bubble. Until the view comes nearer, it is larger for animals, so that a pen has one bubble.</summary>
    const float LeastDistance = 1.25f, LeastDistanceInPen = 2.3f;

    /// <summary>In world units. An animal's bubble that only hops does not go so far.</summary>
    const float LeastMove = 0.3f;

    const float NearerBy = 0.4f;

    static readonly List<BubblePile> bubbles = [];

    /// <summary>The view for which the bubbles were arranged last; default after any has come or gone.</summary>
    static (float Size, bool IsNear) arranged;

    [Stored] Kind kind;
    [Stored, Description("all that is seen of the bubble")] SceneObject body;
    [Stored] WorldText count;

    /// <summary>Those that this one stands for.</summary>
    readonly List<BubblePile> others = [];

    /// <summary>What it stands over. Two bubbles over one thing mean different things.</summary>
    EntityBase thing;

    /// <summary>Where it was when the bubbles were arranged last.</summary>
    Vector3 place;

    /// <summary>False while another bubble stands for this one.</summary>
    internal bool IsSeen => body.ActiveSelf;

    bool HasMoved => Vector3.DistanceSquared(Transform.Position, place) > LeastMove * LeastMove;

    public override void OnTap()
    {
        var (camera, nearest) = (GameCamera.Instance, GameCamera.Instance.GetZoomValue(GameCamera.ZoomLevel.Close));
        if (others.Count > 0 && kind is Kind.Wish or Kind.Upgrade && camera.zoom > nearest && !GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.Show))
        {
            camera.Show(Transform.Position);
            camera.Zoom(Math.Max(camera.zoom - NearerBy, nearest));
            return;
        }
        // A yard gives all at one tap.
        BubblePile[] rest = kind == Kind.Ready ? [.. others] : [];
        base.OnTap();
        foreach (var other in rest)
            // The first may open a basket for all of them, or say that the barn is full. Strips that let taps through do not count.
            if (other != null && !WindowBase.Opened.Exists(static window => !window.Settings.HasFlag(WindowSettings.AllowDrag)))
                other.OnTap();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        bubbles.Add(this);
        thing = SceneObject.GetAbove<EntityView>() is var view && view != null ? view.Entity : null;
        arranged = default;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        // It keeps its others: while the finger rests on it, the ring of the long press hides it, and the release may still be a tap.
        bubbles.Remove(this);
        arranged = default;
    }

    /// <summary>Arranges the bubbles anew if any has come, gone or moved, or the view has come nearer or gone farther. Returns whether it did.</summary>
    internal static bool ArrangeChanged()
    {
        // In steps, so that not every frame of a zoom compares all bubbles.
        var size = MathF.Ceiling(Bubbles.GetBubblesScale() * 8) / 8;
        var isNear = GameCamera.Instance.zoom < GameCamera.Instance.DefaultZoom - 0.01f;
        if ((size, isNear) == arranged && !bubbles.Exists(static bubble => bubble.HasMoved))
            return false;
        arranged = (size, isNear);
        var sight = GameCamera.Camera.Transform.Forward;
        for (var i = 0; i < bubbles.Count; i++)
        {
            var bubble = bubbles[i];
            bubble.others.Clear();
            bubble.place = bubble.Transform.Position;
            var isSeen = true;
            for (var j = 0; j < i && isSeen; j++)
                if (bubbles[j].Takes(bubble, sight, size * (isNear || bubble.kind != Kind.Animal ? LeastDistance : LeastDistanceInPen)))
                {
                    bubbles[j].others.Add(bubble);
                    isSeen = false;
                }
            bubble.body.SetActive(isSeen);
        }
        foreach (var bubble in bubbles)
            bubble.ShowCount();
        return true;
    }

    bool Takes(BubblePile other, Vector3 sight, float reach)
    {
        if (!IsSeen || kind != other.kind || thing == other.thing || thing == null || other.thing == null
            || (kind != Kind.Upgrade && thing.EntityData != other.thing.EntityData))
            return false;
        var way = other.Transform.Position - Transform.Position;
        return (way - sight * Vector3.Dot(way, sight)).LengthSquared() < reach * reach;
    }

    void ShowCount()
    {
        count.SceneObject.SetActive(others.Count > 0);
        if (others.Count > 0)
            count.text = $"{others.Count + 1}";
    }
}
