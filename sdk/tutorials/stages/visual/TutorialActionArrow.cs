/*
 * Shows an arrow, a frame, a custom element or a hand on the targets, as ArrowMode says. Begin
 * hides the root's old pointer, shows the new one and usually completes at once. If it is to wait
 * for the animation, it subscribes to the static pointer events instead: ArrowCycleEnded counts
 * the runs down and hides the pointer, and ArrowHidden then completes the stage. End unsubscribes.
 */
namespace Vantor.SDK;

/// <summary>Points at the targets. The pointer belongs to the root, and stays until its next pointer stage or its end.</summary>
public class TutorialActionArrow : TutorialAction
{
    public enum Mode : byte
    {
        FirstEntity = 0,
        FirstUI = 1,

        /// <summary>A hand drags from the first interface target over the entities.</summary>
        UI2Entity = 2,

        /// <summary>A hand drags from the first entity over the interface targets.</summary>
        Entity2UI = 3,
        /// <summary>
        /// Needs no case in ShowPointer, because Begin hides the old pointer in every mode.
        /// </summary>
        Hide = 4,

        /// <summary>A hand sweeps over the interface targets.</summary>
        UIs = 5,

        /// <summary>A hand sweeps over the entities.</summary>
        Entities = 6,

        /// <summary>A hand drags from the first interface target to the first entity and rubs it.</summary>
        SwapClear = 7,
        FrameUI = 8,
        FrameEntity = 9,
        HandFirstUI = 10,
        HandFirstEntity = 11,
        CustomUI = 12,
        CustomEntity = 13,
    }

    /// <summary>
    /// How many points the hand passes on the entity in SwapClear.
    /// </summary>
    const int RubPoints = 5;

    /// <summary>
    /// The modes that can wait for their animation. In the others waitForAnimation has no effect
    /// and the stage completes at once.
    /// </summary>
    static readonly HashSet<Mode> CycleModes =
        [Mode.Entity2UI, Mode.UI2Entity, Mode.Entities, Mode.UIs, Mode.FirstEntity, Mode.FirstUI, Mode.HandFirstEntity, Mode.HandFirstUI];

    [Description("what it points at, or from where to where a hand drags")] public Mode ArrowMode;

    [Description("where on an entity it points, in halves of the entity's size from its middle: 0 1 0 is its top")]
    public Vector3 EntitySide;

    [Description("where on an interface element it points: 1 1 0 is the upper right corner")]
    public Vector3 UISide;

    [Description("room between a frame and its target: left, bottom, right, top")]
    public Vector4 Padding;

    /// <summary>
    /// Only the two frame modes pass these on.
    /// </summary>
    [Description("whether a frame has it")]
    public bool handActive, arrowActive = true;

    /// <summary>
    /// Used for arrows, frames and custom elements; the hand modes ignore it.
    /// </summary>
    [Description("from where the arrow points: 0 from above, 90 from the left, 180 from below")]
    public float ArrowRotation;

    [Description("a pointer template to show in place of the usual one")] public FloatingElement customElement;

    [Description("whether the stage waits for some bounces of the arrow or rounds of the hand, and then hides it")]
    public bool waitForAnimation;

    /// <summary>
    /// With 0 the stage does not wait, and the pointer stays.
    /// </summary>
    [Description("how many runs of the animation waitForAnimation waits for")] public int cycles = 1;

    /// <summary>
    /// The runs still to come, counted down from cycles.
    /// </summary>
    int currentCycle;

    /// <summary>
    /// Sets both sides at once, but reads back only UISide, so the value says nothing about an
    /// EntitySide that was set by itself.
    /// </summary>
    public Vector3 Side
    {
        get => UISide;
        set => EntitySide = UISide = value;
    }

    public bool GotCycleSupport => CycleModes.Contains(ArrowMode);

    /// <summary>
    /// Sets up the stage from code and returns it for chaining. Arguments left out reset their
    /// fields to the defaults.
    /// </summary>
    public TutorialActionArrow Set(Mode mode = Mode.FirstEntity, Vector3 side = default, float rotation = 0)
    {
        (ArrowMode, Side, ArrowRotation) = (mode, side, rotation);
        return this;
    }

    public Vector3 GetEntityOffset(EntityBase entity) => FloatingGUI.GetRelativeOffset(entity, EntitySide);

    protected override void Begin()
    {
        // Comes before the subscriptions below, so that hiding the old pointer cannot complete
        // this stage.
        FloatingGUI.Hide(Root);
        ShowPointer(GetTargets<EntityBase>().ToList(), GetUITargets().ConvertAll(target => target.Transform));
        // Without a pointer on show, no event would come to end the wait, so the stage completes
        // here.
        if (!FloatingGUI.DoesExists(Root) || !GotCycleSupport || !waitForAnimation || cycles == 0)
        {
            Complete();
            return;
        }
        // With cycles = 2, the first run leaves 1 and the second leaves 0, which hides the
        // pointer.
        currentCycle = cycles;
        FloatingElement.OnHidden += ArrowHidden;
        FloatingElement.OnCycleEnd += ArrowCycleEnded;
    }

    protected override void End()
    {
        // Also correct when Begin did not subscribe, since removing an absent handler does
        // nothing.
        FloatingElement.OnHidden -= ArrowHidden;
        FloatingElement.OnCycleEnd -= ArrowCycleEnded;
    }

    protected override string Autoname() => $"Arrow: {ArrowMode}{(waitForAnimation && GotCycleSupport ? $" {cycles} times" : "")}";

    // The layer shows nothing for a missing target.
    void ShowPointer(List<EntityBase> entities, List<Transform> elements)
    {
        var (entity, element) = (entities.First(), elements.First());
        var offset = GetEntityOffset(entity);
        switch (ArrowMode)
        {
            case Mode.FirstEntity:
                FloatingGUI.ArrowShow(Root, entity, offset, ArrowRotation);
                break;
            case Mode.FirstUI:
                FloatingGUI.ArrowShow(Root, element, UISide, ArrowRotation);
                break;
            case Mode.FrameEntity:
                FloatingGUI.FrameShow(Root, entity, offset, Padding, ArrowRotation, arrowActive, handActive);
                break;
            case Mode.FrameUI:
                FloatingGUI.FrameShow(Root, element, UISide, Padding, ArrowRotation, arrowActive, handActive);
                break;
            case Mode.CustomEntity:
                FloatingGUI.CustomShow(customElement, Root, entity, offset, ArrowRotation, Padding);
                break;
            case Mode.CustomUI:
                FloatingGUI.CustomShow(customElement, Root, element, UISide, ArrowRotation, Padding);
                break;
            case Mode.HandFirstEntity:
                HandToEntity(entity);
                break;
            case Mode.HandFirstUI:
                HandToElement(element);
                break;
            case Mode.Entities:
                // Each entity becomes a further point on the hand's way, in the order of the
                // targets.
                entities.ForEach(HandToEntity);
                break;
            case Mode.UIs:
                elements.ForEach(HandToElement);
                break;
            case Mode.UI2Entity:
                // The order of the calls is the direction of the drag: first the element, then the
                // entities.
                HandToElement(element);
                entities.ForEach(HandToEntity);
                break;
            case Mode.Entity2UI:
                // The start has its own easing, and the elements after it are passed at an even
                // pace.
                FloatingGUI.HandAppend(Root, entity, Easing.easeInOutBack, offset);
                elements.ForEach(next => FloatingGUI.HandAppend(Root, next, Easing.linear, UISide));
                break;
            case Mode.SwapClear:
                HandToElement(element);
                for (var i = 0; i < RubPoints; i++)
                {
                    // Half a turn for each step, so the cosine and sine below change sign each
                    // time.
                    var angle = i * MathF.PI;
                    // The hand zigzags downwards: x and z swap between about 0.71 and -0.71,
                    // always with opposite signs, while y falls through 1, 0.81, 0.31, -0.31 and
                    // -0.81. Step 0 gives (0.71, 1, -0.71) and step 1 gives (-0.71, 0.81, 0.71).
                    var side = new Vector3(MathF.Cos(angle - MathF.PI / 4), MathF.Cos(angle / RubPoints), MathF.Sin(angle - MathF.PI / 4));
                    // The factors scale the entity's offset, so an offset of zero puts all the
                    // points in one place.
                    FloatingGUI.HandAppend(Root, entity, Easing.easeInOutCirc, offset * side);
                }
                break;
        }
    }

    /// <summary>
    /// The offset is worked out for each entity, because it depends on that entity's size.
    /// </summary>
    void HandToEntity(EntityBase entity) => FloatingGUI.HandAppend(Root, entity, Easing.easeInOutCirc, GetEntityOffset(entity));

    void HandToElement(Transform element) => FloatingGUI.HandAppend(Root, element, Easing.easeInOutBack, UISide);

    void ArrowCycleEnded(object owner)
    {
        // The event is static and reports the pointers of other roots too; the owner is compared
        // first, so that their runs are not counted.
        if (ReferenceEquals(owner, Root) && --currentCycle <= 0)
            FloatingGUI.Hide(Root);
    }

    /// <summary>
    /// Completes however the pointer came to be hidden, so a stage whose pointer is taken away
    /// early does not go on waiting.
    /// </summary>
    void ArrowHidden(object owner)
    {
        if (ReferenceEquals(owner, Root))
            Complete();
    }
}
