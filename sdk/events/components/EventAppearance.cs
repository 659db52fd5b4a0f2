/*
 * Shows or hides an object as its event changes pages, and derives the place and sector for
 * visitors from the object's forward. The event sets Owner and calls Init, which subscribes
 * UpdateVisibility to OnPageChanged; IsVisible then decides for each new page. The switch is made
 * by the animation if there is one and the component is active, otherwise directly on the object.
 */
namespace Vantor.SDK;

/// <summary>Shows its object on some pages of the event above it, and tells figures where to stand in front of it.</summary>
public class EventAppearance : SceneComponent, IEventAppearance, IGotNavigationPoint
{
    /// <summary>Shows and hides an appearance over time.</summary>
    public interface IAnimation
    {
        EventAppearance Owner { get; set; }

        void Init() { }
        void DeInit() { }
        void OnEnable() { }
        void OnDisable() { }
        /// <summary>
        /// After hiding, the animation has to deactivate the object itself, since UpdateVisibility
        /// leaves that to it.
        /// </summary>
        void SetVisible(bool isVisible);
    }

    [Stored, Description("the sum of 1 for the first page, 2 for the second, 4 for the third and so on; -1 for all")]
    int pageMask = -1;

    [Stored] bool visibleWhenNoPagesActive;

    [Stored, Description("without one the object is switched directly")]
    IAnimation animation;

    [Stored, Description("how far from the object a visitor stands")] float interactionDistance = 1;

    [Stored, Description("degrees from the object's forward to the side where figures stand")]
    float forwardDirection;

    [Stored, Description("half the width of the sector from which figures may come, in degrees")]
    float interactionAngle;

    bool isVisible;

    public Event Owner { get; set; }
    public float InteractionDistance => interactionDistance;
    public float InteractionAngle => interactionAngle;
    /// <summary>
    /// A forwardDirection of 90 with an interactionAngle of 30 gives a sector from 60 to 120
    /// degrees.
    /// </summary>
    public float InteractionAngleMin => forwardDirection - interactionAngle;
    public float InteractionAngleMax => forwardDirection + interactionAngle;
    public Vector3 InteractionDirection => Vector3.Transform(ForwardDirection, Maths.FromEuler(0, forwardDirection, 0));
    public Vector3 InteractionPoint => Transform.Position + InteractionDirection * interactionDistance;

    /// <summary>The object's forward on the ground. Mirroring swaps its x and z.</summary>
    public Vector3 ForwardDirection
    {
        get
        {
            var forward = Transform.Forward;
            var flat = Transform.WorldScale.X < 0 ? new Vector3(forward.Z, 0, forward.X) : new Vector3(forward.X, 0, forward.Z);
            // Dropping y shortens a tilted forward, so only that case needs normalizing.
            return forward.Y == 0 ? flat : Maths.Normalize(flat);
        }
    }

    Vector3 IGotNavigationPoint.Offset => InteractionDirection * interactionDistance;
    float IGotNavigationPoint.OffsetRange => interactionAngle;

    /// <summary>
    /// An appearance on the event's own object stays visible, because deactivating that object
    /// would disable the event too.
    /// </summary>
    public bool CanBeHidden() => Owner != null && Owner.SceneObject != SceneObject;

    public bool IsVisible(EventPage page)
    {
        if (!CanBeHidden())
            return true;
        if (page == null)
            return visibleWhenNoPagesActive;
        var index = Owner.Pages.IndexOf(page);
        // A mask of 5 is 1 + 4 and shows the object on the pages at index 0 and 2; index 1 tests
        // bit 2 and gives 0. A page that is not in the list hides it.
        return index >= 0 && (pageMask & (1 << index)) != 0;
    }

    public void Init(Event owner)
    {
        isVisible = SceneObject.ActiveSelf;
        owner.OnPageChanged += UpdateVisibility;
        if (animation != null)
        {
            animation.Owner = this;
            animation.Init();
        }
        UpdateVisibility(owner.ActivePage);
    }

    public void DeInit(Event owner)
    {
        animation?.DeInit();
        owner.OnPageChanged -= UpdateVisibility;
    }

    public void UpdateVisibility(EventPage page)
    {
        var wasVisible = isVisible;
        isVisible = IsVisible(page);
        // Only an unchanged visible state ends here. A hidden one goes on, so that an object which
        // is still active gets switched off.
        if (wasVisible && isVisible && SceneObject.ActiveSelf)
            return;
        // The object must be active before the check below, or the animation could not show it.
        if (isVisible)
            SceneObject.SetActive(true);
        if (animation != null && IsActiveAndEnabled)
            animation.SetVisible(isVisible);
        else
            SceneObject.SetActive(isVisible);
    }

    protected override void WhenCreated()
    {
        // The object stays hidden until the event has decided on a page. If Owner is already set,
        // UpdateVisibility may be switching the object on, and that must not be undone here.
        if (Owner == null && SceneObject.Get<Event>() == null)
            SceneObject.SetActive(false);
    }

    protected override void WhenEnabled() => animation?.OnEnable();

    protected override void WhenDisabled()
    {
        // An animation without an owner has not been through Init yet.
        if (animation == null || animation.Owner == null)
            return;
        animation.OnDisable();
        // If the object is disabled while it is being hidden, for instance with its parent, this
        // completes the hiding, so that it does not reappear with the parent.
        if (!isVisible)
            SceneObject.SetActive(false);
    }

    protected override void WhenDestroyed()
    {
        // ReferenceEquals ignores any overloaded ==, so the handler is also removed from an event
        // that already compares equal to null.
        if (!ReferenceEquals(Owner, null))
            DeInit(Owner);
        Owner = null;
    }
}
