/*
 * Clones template objects into bubbles and shows some of them in groups with fixed keys on a
 * target's BubbleNode. The B methods only build: Bubbles.BPrefab clones a template and makes sure
 * the bubble component is there, then sprite, value or click action are set, and the result is in
 * no group yet. ShowCancel, ShowConfirm and ShowIcon pass such a bubble on to Bubbles.ShowCustom,
 * and the Hide methods find the group again by its key. The templates are read through the static
 * instance, so WhenCreated must have run before anything is built from them.
 */
namespace Vantor.SDK;

/// <summary>The older way to create bubbles, with templates of its own and a few fixed groups. New code adds to a <see cref="BubbleGroup"/>.</summary>
public class BubblesObsolete : SceneComponent
{
    /// <summary>
    /// Keys within one node, so a target has at most one group of each. All are added with priority
    /// 0, so the newest of them is the one shown.
    /// </summary>
    const string CancelGroup = "Cancel", ConfirmGroup = "Confirm", IconGroup = "_icon";

    public Transform BubbleIconPrefab, BubbleProgressPrefab, BubbleCustomButtonPrefab, BubbleButtonIconPrefab, ZzzBubblePrefab, BubbleSmile,
        BubbleShinePrefab, BubbleText, BubbleDropPrefab, BubbleClock;

    /// <summary>The one created last.</summary>
    public static BubblesObsolete instance { get; private set; }

    public static Bubble BClock() => BPrefab(instance.BubbleClock.SceneObject);

    public static Bubble BSmile() => BPrefab(instance.BubbleSmile.SceneObject);

    public static Bubble BPrefab(SceneObject template) => Bubbles.BPrefab(template);

    public static BubbleText BText(float bonus)
    {
        var bubble = Bubbles.BPrefab<BubbleText>(instance.BubbleText.SceneObject);
        bubble.Set(bonus);
        return bubble;
    }

    /// <summary>
    /// Period and scale go to the animator below the bubble, not to the bubble's own transform.
    /// Without a RandomAnimator in the template both have no effect.
    /// </summary>
    public static Bubble BZzz(float period = 2, float scale = 2)
    {
        var bubble = BPrefab(instance.ZzzBubblePrefab.SceneObject);
        if (bubble.SceneObject.GetBelow<RandomAnimator>(hidden: true) is { } animator)
        {
            animator.TriggerInterval = period;
            animator.Transform.LocalScale = new(scale);
        }
        return bubble;
    }

    public static BubbleIcon BIcon(Sprite sprite = null, Action action = null) => CreateIcon(instance.BubbleIconPrefab, sprite, action);

    public static BubbleIcon BIcon(Icons icon, Action action = null) => BIcon(icon.GetSprite(), action);

    public static BubbleIcon BButton(Sprite sprite, Action action = null) => CreateIcon(instance.BubbleButtonIconPrefab, sprite, action);

    public static BubbleIcon BCustom(Sprite sprite, Action action = null) => CreateIcon(instance.BubbleCustomButtonPrefab, sprite, action);

    public static BubbleIcon BCustom(Icons icon, Action action = null) => BCustom(icon.GetSprite(), action);

    /// <summary>Each drop starts its animation at another moment.</summary>
    public static BubbleIcon BDrop(Sprite sprite = null, Action action = null)
    {
        var bubble = CreateIcon(instance.BubbleDropPrefab, sprite, action);
        if (bubble.SceneObject.Get<Animator>() is not { } animator)
            return bubble;
        Start();
        // A group that adopts the bubble switches it off and on, which ends the wait.
        bubble.OnShow += Start;
        return bubble;

        void Start()
        {
            animator.CrossFade("start", 0);
            // With waits of 0.2 and 0.7 seconds, two drops made together switch to "on" half a
            // second apart.
            bubble.CallTimeout(() => animator.CrossFade("on", 0), Dice.Range(0f, 1f));
        }
    }

    public static BubbleFill BProgress(Sprite sprite, float progress = 0)
    {
        var bubble = Bubbles.BPrefab<BubbleFill>(instance.BubbleProgressPrefab.SceneObject);
        bubble.Set(sprite, progress);
        return bubble;
    }

    public static BubbleFill BProgress(Icons icon, float progress = 0) => BProgress(icon.GetSprite(), progress);

    /// <param name="onProgress">Gets a handler that shows each new value.</param>
    public static BubbleFill BProgress(Sprite sprite, ref Action<float> onProgress)
    {
        var bubble = BProgress(sprite);
        // Adding a handler makes a new delegate, so the caller's variable is passed by ref to
        // receive it; it may be null at first.
        onProgress += progress =>
        {
            // The handler stays in the caller's delegate after the bubble is gone, and then does
            // nothing.
            if (bubble != null)
                bubble.Set(progress);
        };
        return bubble;
    }

    public static BubbleFill BProgress(Icons icon, ref Action<float> onProgress) => BProgress(icon.GetSprite(), ref onProgress);

    /// <summary>
    /// While the group exists it is returned as it is: the first onCancel stays in force and the
    /// new one is dropped.
    /// </summary>
    public static BubbleGroup ShowCancel(Transform root, Action onCancel) =>
        Bubbles.Get(root, CancelGroup) is { } group ? group : Bubbles.ShowCustom(root, CancelGroup, BButton(Icons.cancel.GetSprite(), onCancel));

    /// <summary>The group holds only the flip button; the other two actions are not used.</summary>
    public static BubbleGroup ShowConfirm(Transform root, Action onConfirm, Action onCancel, Action onFlip)
    {
        if (Bubbles.Get(root, ConfirmGroup) is { } existing)
            return existing;
        // The 5 is the spacing, which ShowCustom ignores.
        var group = Bubbles.ShowCustom(root, ConfirmGroup, 5, BButton(Icons.flip.GetSprite(), onFlip));
        // Null when the root has no node and none can be made. The early return above keeps the
        // lift to once per group; otherwise a second call would raise it to 2.3.
        if (group != null)
            group.Transform.Position += group.Transform.Up * 1.15f;
        return group;
    }

    public static void HideConfirm(Transform root) => Bubbles.Hide(root, ConfirmGroup);

    /// <summary>
    /// Unlike ShowCancel, each call replaces the former icon group, so the new sprite and action
    /// count.
    /// </summary>
    public static BubbleGroup ShowIcon(Transform root, Sprite sprite, Action action = null) => Bubbles.ShowCustom(root, IconGroup, BIcon(sprite, action));

    public static BubbleGroup ShowIcon(Transform root, Icons icon, Action action = null) => ShowIcon(root, icon.GetSprite(), action);

    /// <summary>Shows the icon for some seconds.</summary>
    public static BubbleGroup ShowIcon(Transform root, Sprite sprite, float time, Action action = null)
    {
        var group = ShowIcon(root, sprite, action);
        // The delay is tied to this group object, not to its key, so it does not remove an icon
        // that replaces it meanwhile.
        Bubbles.Hide(group, time);
        return group;
    }

    public static BubbleGroup ShowIcon(Transform root, Icons icon, float time, Action action = null) => ShowIcon(root, icon.GetSprite(), time, action);

    public static void HideIcon(Transform root) => Bubbles.Hide(root, IconGroup);

    public static Transform GetShine() => instance.BubbleShinePrefab;

    /// <summary>
    /// The shine belongs to no group, so the Hide methods do not reach it; the caller has to remove
    /// it. Each call adds another.
    /// </summary>
    public static Transform ShowShine(Transform root)
    {
        var shine = GetShine().SceneObject.Clone(root).Transform;
        shine.LocalPosition = new(0, 0, 0.1f);
        shine.LocalScale = Vector3.One;
        // Sets the world rotation, so the shine starts upright even when the root is turned.
        shine.Rotation = Quaternion.Identity;
        return shine;
    }

    /// <summary>Returns null unless exactly two icon bubbles are shown.</summary>
    public static Button GetConfirmBubble(Transform root) => ButtonOfPair(root, 1);

    /// <inheritdoc cref="GetConfirmBubble"/>
    public static Button GetCancelBubble(Transform root) => ButtonOfPair(root, 0);

    protected override void WhenCreated() => instance = this;

    /// <summary>
    /// GetBubbles looks only at the shown group and lists the last added first. With confirm added
    /// before cancel, the pair is cancel at 0 and confirm at 1. The lookup creates a node on a root
    /// that has none.
    /// </summary>
    static Button ButtonOfPair(Transform root, int index) =>
        Bubbles.GetBubbles<BubbleIcon>(root) is { Count: 2 } pair ? pair[index].SceneObject.Get<Button>() : null;

    static BubbleIcon CreateIcon(Transform template, Sprite sprite, Action action)
    {
        var bubble = Bubbles.BPrefab<BubbleIcon>(template.SceneObject).Init(sprite);
        // Without an action no click handler is attached.
        if (action != null)
            bubble.AddOnClick(action);
        return bubble;
    }
}
