/*
 * Plays the drop of a gained item in stages. Play places, sizes and tilts the icon and then starts
 * the coroutine Run, which moves it frame by frame, lets it vanish and hands the amount back to
 * DropAnimator in parts. Each part is an effect of its own, chosen by the rules for the type
 * Normal. Waiting follows the enabling and disabling of the objects, so a drop counts until it is
 * switched off.
 */
namespace Vantor.SDK;

/// <summary>An item's icon that jumps out of its source, bounces on the ground and then sends its amount to the counter in up to five parts.</summary>
public class DropItemAnimation : DropAnimation
{
    const float TweenSeconds = 0.3f, SecondsBetweenParts = 0.2f, HeightUnderInterface = 0.75f;
    const int MostParts = 5;

    static readonly Vector3 gravity = new(0, -8, 0), bounceFriction = new(0.8f, -0.2f, 0.8f);
    static readonly Vector3[] popStages = [Vector3.Zero, new(1.3f, 1.3f, 1), Vector3.One];
    static readonly Vector3[] squashStages = [Vector3.One, new(1.1f, 0.8f, 1), new(0.95f, 1.1f, 1), Vector3.One];
    static readonly Vector3[] vanishStages = [Vector3.One, new(1.1f, 1.1f, 1), Vector3.One, Vector3.Zero];

    /// <summary>The number of icons that have not sent all of their amount yet.</summary>
    public static int Waiting { get; private set; }

    public SpritePainter Image;
    [Stored, Description("the size does not depend on the amount")] bool fixedSize;
    [Stored] float defaultItemSize = 1;
    [Stored, Description("the amount that has the default size")] double countScaleDivider = 15;
    [Stored, Sound, Description("heard when the icon vanishes")] string soundDrop = "pop";
    [Stored, Description("plays the effect Puff when the icon vanishes")] bool makePuff = true;

    /// <summary>Whether the dark background of a window lies over the world.</summary>
    static bool IsHidden => WindowBase.Opened.Exists(static window => !window.Settings.IsSecondary()
        && WindowBackgroundBase.GetMode(window.Settings, out var mode) && mode.HasFlag(WindowBackgroundBase.Mode.Solid));

    public override void Play(ItemData item, double count, DisplayType type, Transform from, Transform to, ResourceIndicator indicator)
    {
        // A loss is treated like a gain of the same size from here on.
        count = Math.Abs(count);
        // A start point in the interface has no place in the world, so the icon is put where the
        // camera's ray meets the plane at HeightUnderInterface.
        if (GUIManager.GetSpace(from) != CoordSpace.WorldSpace)
            Transform.Position = ExCamera.PointRaycast(GameCamera.Camera, Transform.Position, new Plane(Vector3.UnitY, -HeightUnderInterface));
        // With the divider 15, an amount of 5 is held at 0.7, 15 gives 1 and 60 is held at 2.
        // Amounts up to 1 skip the formula and get 1.
        var size = count > 1 && !fixedSize ? (float)Math.Clamp(count / countScaleDivider, 0.7, 2) : 1;
        Transform.LocalScale = new Vector3(defaultItemSize * size);
        Billboard.ApplyBillboardRotation(Transform, GameCamera.Camera, false, false, true, false, false);
        Transform.Turn(new Vector3(0, 0, Dice.Range(-15f, 15f)));
        Image.Sprite = item.IconDrop;
        StartCoroutine(Run(item, count));
    }

    protected override void WhenEnabled() => Waiting++;

    protected override void WhenDisabled() => Waiting--;

    IEnumerator Run(ItemData item, double count)
    {
        var life = Dice.Range(1.5f, 2.5f);
        var speed = new Vector3(Dice.Range(-1.3f, 1.3f), Dice.Range(3f, 6f), Dice.Range(-1.3f, 1.3f));
        var angleSpeed = new Vector3(0, 0, Dice.Range(-15f, 15f));
        // The upward speed starts at 3 or more, so this is at least 9 and can divide the turn in
        // the loop.
        var baseSpeed = speed.LengthSquared();
        // Read before the first tween, which starts from zero; every later tween needs the full
        // size.
        var baseScale = Transform.LocalScale;
        // An icon that starts below zero bounces at its own height instead of being lifted to the
        // ground.
        var floorLevel = Math.Min(0, Transform.Position.Y);
        TweenScaleMulti.Begin(SceneObject, TweenSeconds, baseScale, popStages);
        // Behind a window nobody sees it bounce, so it flies on at once. In the first frame it may come from a window that is closing.
        for (var time = 0f; time < life && (time == 0 || !IsHidden); time += FrameTime.Delta)
        {
            var delta = FrameTime.Delta;
            Transform.LocalPosition += speed * delta;
            // The turn shrinks with the square of the speed: at half the starting speed it is a
            // quarter as fast.
            Transform.Turn(angleSpeed * (delta * speed.LengthSquared() / baseSpeed));
            speed += gravity * delta;
            // Only a falling icon bounces. After a bounce it lies just under the floor but moves
            // upward, so the next frame does not count as another hit.
            if (Transform.LocalPosition.Y <= floorLevel && speed.Y < -0.01f)
            {
                TweenScaleMulti.Begin(SceneObject, TweenSeconds, baseScale, squashStages);
                Transform.LocalPosition = Transform.LocalPosition with { Y = floorLevel - 0.01f };
                // The negative factor turns the fall around: -5 becomes 1, while the sideways
                // speed keeps four fifths.
                speed *= bounceFriction;
            }
            yield return null;
        }
        yield return null;
        TweenScaleMulti.Begin(SceneObject, TweenSeconds, baseScale, vanishStages);
        yield return Yield.Seconds(TweenSeconds);
        Sound.Play(soundDrop);
        if (makePuff)
            Effects.Play(Transform.Position, "Puff");
        // 12 gives five parts of 2.4, 3 gives three parts of 1, and 0.5 gives one part that is
        // raised to 1. Taking the minimum before the cast keeps huge amounts within the range of
        // int.
        var parts = Math.Clamp((int)Math.Min(count, MostParts), 1, MostParts);
        for (var i = 0; i < parts; i++)
        {
            DropAnimator.PlayParticleEffect(item.ID, Math.Max(1, count / parts), SceneObject, DisplayType.Normal);
            yield return Yield.Seconds(SecondsBetweenParts);
        }
        Despawn();
    }
}
