namespace Vantor.Game;

/// <summary>
/// Bubbles of one kind that stand close together are shown as one, with their number. A tap on it goes to all of their objects when there is something
/// to collect; otherwise the view goes nearer, until they stand apart.
/// </summary>
public class BubblePile : BubbleButton
{
    public enum Kind { Ready, Wish, Upgrade, Animal }

    /// <summary>In units of a bubble.</summary>
    const float LeastDistance = 1.25f;

    const float NearerBy = 0.4f;

    static readonly List<BubblePile> bubbles = [];

    /// <summary>The scale of the bubbles when they were arranged last; 0 after any has come or gone.</summary>
    static float arrangedScale;

    [Stored] Kind kind;
    [Stored, Description("all that is seen of the bubble")] SceneObject body;
    [Stored] WorldText count;

    /// <summary>Those that this one stands for.</summary>
    readonly List<BubblePile> others = [];

    static BubblePile()
    {
        GameCamera.OnCameraUpdate += ArrangeChanged;
        Map.OnDragFinalize += static _ => arrangedScale = 0;
    }

    public override void OnTap()
    {
        if (others.Count > 0 && kind != Kind.Ready)
        {
            GameCamera.Instance.Show(Transform.Position);
            GameCamera.Instance.Zoom(GameCamera.Instance.zoom - NearerBy);
            return;
        }
        BubblePile[] rest = [.. others];
        base.OnTap();
        foreach (var other in rest)
            // A full barn opens a window, and one is enough.
            if (other != null && !GUIManager.Instance.AnyWindowsOpened(true))
                other.OnTap();
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        bubbles.Add(this);
        arrangedScale = 0;
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        bubbles.Remove(this);
        others.Clear();
        arrangedScale = 0;
    }

    static void ArrangeChanged()
    {
        var scale = Bubbles.GetBubblesScale();
        if (scale == arrangedScale || GameCamera.Camera == null)
            return;
        arrangedScale = scale;
        var sight = GameCamera.Camera.Transform.Forward;
        for (var i = 0; i < bubbles.Count; i++)
        {
            var bubble = bubbles[i];
            bubble.others.Clear();
            var isSeen = true;
            for (var j = 0; j < i && isSeen; j++)
                if (bubbles[j].Takes(bubble, sight, scale * LeastDistance))
                {
                    bubbles[j].others.Add(bubble);
                    isSeen = false;
                }
            bubble.body.SetActive(isSeen);
        }
        foreach (var bubble in bubbles)
            bubble.ShowCount();
    }

    bool Takes(BubblePile other, Vector3 sight, float reach)
    {
        if (!body.ActiveSelf || kind != other.kind || Transform.Parent == other.Transform.Parent)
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
