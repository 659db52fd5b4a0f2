namespace Vantor.SDK;

/// <summary>
/// Paints the frames of a person or an animal, so that all figures can share one animator, which only sets the <see cref="Pose"/>. The
/// frames of a walk follow the distance that the figure has gone, so its feet do not slide. Unless it is mirrored, it faces left.
/// </summary>
public class Figure : SceneComponent
{
    public enum Poses
    {
        Idle,
        Walk,
        Eat,
        Hungry,
        Wave,
        Joy,
    }

    const float FramesASecond = 8;

    /// <summary>The view changes between front and back only for a step that goes at least this much up or down the screen.</summary>
    const float TurnThreshold = 0.1f;

    /// <summary>A longer step than this is a jump to another place.</summary>
    const float LongestStep = 1;

    [Description("a pose that has no sprite shows the idle one")]
    public Poses Pose;

    [Stored] SpritePainter body, shadow;

    [Stored, Description("the node that the appearance mirrors")]
    Transform facing;

    [Stored] Sprite idle, walk;
    [Stored, Description("the walk as seen from behind")] Sprite walkBack;
    [Stored] Sprite eat, hungry, wave, joy;
    [Stored, Description("the shadow while the figure is not mirrored")] Sprite shadowStraight;
    [Stored, Description("the shadow while the figure is mirrored")] Sprite shadowTurned;

    [Stored, Description("frames of the walk for each cell; more for shorter legs")]
    float framesACell = 16;

    Vector3 lastPosition;
    Sprite movement;
    float frame, height;
    bool showsBack;

    /// <summary>Replaces the pictures of its movements from the next frame on.</summary>
    public void SetMovements(Sprite idle, Sprite walk, Sprite walkBack, Sprite eat, Sprite hungry) =>
        (this.idle, this.walk, this.walkBack, this.eat, this.hungry) = (idle, walk, walkBack, eat, hungry);

    protected override void WhenEnabled()
    {
        lastPosition = Transform.Position;
        frame = Dice.Value * FramesASecond;
        StandOnGround();
        Show(idle, 0);
    }

    protected override void AfterFrame()
    {
        if (lastPosition != Transform.Position)
            StandOnGround();
        if (Pose != Poses.Walk)
        {
            lastPosition = Transform.Position;
            Show(Pose switch { Poses.Eat => eat, Poses.Hungry => hungry, Poses.Wave => wave, Poses.Joy => joy, _ => idle }, FrameTime.Delta * FramesASecond);
            return;
        }
        var step = Transform.Position - lastPosition;
        lastPosition += step;
        var length = step.Length();
        if (length is < 1e-5f or > LongestStep)
        {
            if (FrameTime.Delta > 0)
                Show(idle, FrameTime.Delta * FramesASecond);
            return;
        }
        // The picture stands at right angles to the view, so its forward direction leads up the screen.
        var away = Vector3.Dot(step / length, facing.Forward);
        if (MathF.Abs(away) >= TurnThreshold)
            showsBack = away > 0;
        Show(showsBack ? walkBack : walk, length * framesACell);
    }

    void StandOnGround()
    {
        var rise = RaisedWay.HeightAt(Transform.Position) - height;
        if (rise == 0)
            return;
        height += rise;
        facing.Position += Vector3.UnitY * rise;
        shadow.Transform.Position += Vector3.UnitY * rise;
        if (SceneObject.Get<MapObject>() is var mapObject && mapObject != null)
            mapObject.SetRise(height);
    }

    void Show(Sprite sprite, float frames)
    {
        if (sprite == null)
            sprite = idle;
        if (!ReferenceEquals(sprite, movement) && Pose is Poses.Wave or Poses.Joy)
            frame = 0;
        movement = sprite;
        frame = (frame + frames) % sprite.Frames.Count;
        body.Sprite = sprite.Frames[(int)frame];
        // Front views are drawn facing right, back views facing left.
        body.FlipX = !ReferenceEquals(sprite, walkBack);
        shadow.Sprite = body.FlipX != facing.LocalScale.X < 0 ? shadowTurned : shadowStraight;
    }
}
