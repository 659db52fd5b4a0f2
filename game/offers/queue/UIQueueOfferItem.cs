/*
 * Binds one link of a queue offer to its place in the window. ApplyData sets what stays fixed for
 * the link, such as arrow and container icon, while Refresh sets what depends on the progress of
 * the chain. Refresh runs on new data, on enabling and whenever a link is taken, so each item
 * updates itself.
 */
namespace Vantor.Game;

/// <summary>One link in the window of a queue offer, with its arrow to the next.</summary>
public class UIQueueOfferItem : BindableGUIItem<QueueOfferElement>
{
    public enum RewardsType : byte { Default = 0, Container = 1 }
    public enum AccessibilityState : byte { Blocked = 0, Active = 1, Completed = 2 }
    public enum ArrowState : byte { Default = 0, None = 1 }
    public enum ArrowPositions : byte { Right = 0, Down = 1, Up = 2 }

    /// <summary>
    /// Indexed by the link's index modulo 4, and must match the rows in UIQueueOffer, where
    /// remainders 0 and 3 are the upper one. Link 0 points down to 1, 1 right to 2, 2 up to 3, and
    /// 3 right to 4.
    /// </summary>
    static readonly ArrowPositions[] zigzag = [ArrowPositions.Down, ArrowPositions.Right, ArrowPositions.Up, ArrowPositions.Right];

    /// <summary>
    /// Looked up by the number of ArrowPositions, so the order of the entries must follow that
    /// enum.
    /// </summary>
    [Stored, Description("for an arrow to the right, down and up")]
    List<ArrowPositionData> arrowPositions =
    [
        new(new(1, 0.5f), new(20, 0, 0), Quaternion.Identity), new(new(0.5f, 0), new(0, -20, 0), Maths.FromEuler(0, 0, -90)),
        new(new(0.5f, 1), new(0, 14, 0), Maths.FromEuler(0, 0, 90)),
    ];

    [Stored] RectTransform arrow;
    [Stored, Description("where the hint on a container points")] Transform infoButton;
    [Stored] string freeTag = "free";

    QueueOfferElement element;

    public BDEnum<RewardsType> RewardsMode { get; } = new();
    public BDEnum<AccessibilityState> AccessibilityMode { get; } = new();
    public BDEnum<PurchaseType> ButtonMode { get; } = new();
    public BDEnum<ArrowState> ArrowMode { get; } = new();
    public BDAction Click { get; } = new();
    public BDList<Item> Rewards { get; } = new();
    public BDString Text { get; } = new();
    public BDSprite ContainerIcon { get; } = new();
    public BDAction ShowContainerInfo { get; } = new();

    protected override void ApplyData(QueueOfferElement link)
    {
        // Must be set before Refresh, which reads the field.
        element = link;
        Refresh(null);
        // Link 5 has remainder 1, so its arrow points right and takes entry 0.
        var placement = arrowPositions[(int)zigzag[link.Index % zigzag.Length]];
        arrow.AnchorMin = arrow.AnchorMax = placement.Anchor;
        (arrow.AnchoredPosition, arrow.LocalRotation) = (new(placement.Position.X, placement.Position.Y), placement.Rotation);
        // The last link has no successor: in a chain of 5, index 4 hides its arrow.
        ArrowMode.Value = link.Index == link.Offer.Elements.Count - 1 ? ArrowState.None : ArrowState.Default;
        var isContainer = link.CustomIcon != null;
        RewardsMode.Value = isContainer ? RewardsType.Container : RewardsType.Default;
        ContainerIcon.Value = link.CustomIcon;
        ShowContainerInfo.Value = isContainer ? () => GUIController.ShowHint(infoButton, new HintData { items = link.Rewards }) : null;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        QueueOffer.OnElementPurchased += Refresh;
        // Catches up with links taken while the item was disabled and not subscribed. Before the
        // first ApplyData there is no element, and Refresh returns at once.
        Refresh(null);
    }

    protected override void WhenDisabled()
    {
        QueueOffer.OnElementPurchased -= Refresh;
        (Click.Value, Text.Value) = (null, null);
        Rewards.Clear();
        base.WhenDisabled();
    }

    /// <summary>
    /// The link taken does not matter, since the state is worked out anew from the position of the
    /// offer.
    /// </summary>
    void Refresh(QueueOfferElement taken)
    {
        // QueueOffer clears Group when it ends, so an item of an ended offer keeps its last look.
        if (element?.Offer is not { Group: not null } offer)
            return;
        var isCurrent = element.Index == offer.CurrentElementId;
        // With the position at 2, links 0 and 1 are Completed, 2 is Active and 3 onwards are
        // Blocked. Only the active one gets a click action.
        AccessibilityMode.Value = isCurrent ? AccessibilityState.Active : element.Index > offer.CurrentElementId ? AccessibilityState.Blocked : AccessibilityState.Completed;
        Click.Value = isCurrent ? () => offer.Purchase(element) : null;
        ButtonMode.Value = element.PurchaseType;
        // Bundle is null for a Video link, so its text is null too.
        Text.Value = element.PurchaseType == PurchaseType.Free ? freeTag.Localize() : element.Bundle?.GetPriceText();
        Rewards.Replace(element.Rewards);
    }

    public class ArrowPositionData
    {
        [Stored] Vector2 anchor;
        [Stored] Vector3 position;
        [Stored] Quaternion rotation = Quaternion.Identity;

        public ArrowPositionData() { }
        public ArrowPositionData(Vector2 anchor, Vector3 position, Quaternion rotation) => (this.anchor, this.position, this.rotation) = (anchor, position, rotation);

        public Vector2 Anchor => anchor;
        public Vector3 Position => position;
        public Quaternion Rotation => rotation;
    }
}
