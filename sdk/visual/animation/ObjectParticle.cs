namespace Vantor.SDK;

/// <summary>A thrown thing: it flies, falls, bounces and fades away, or stays where it comes to rest.</summary>
public class ObjectParticle : SceneComponent
{
    const float RestingSpeed = 0.1f, Depth = 0.005f;

    [Description("seconds until it is gone; 0 = it stays")]
    public float Life;

    [Description("degrees a second")]
    public Vector3 AngleSpeed;

    public Vector3 Speed, Gravity;

    [Description("the fraction of the speed that is kept after each frame")]
    public Vector3 Drag = Vector3.One;

    public bool UseBounce;

    [Description("the factors applied to the speed at a bounce")]
    public Vector3 BounseKoef = new(0.9f, -0.5f, 0.9f);

    [Description("the height at which it bounces")] public float FloorLevel;

    List<SpritePainter> sprites;
    float Time;

    protected override void WhenCreated() => sprites = SceneObject.GetAllBelow<SpritePainter>();

    protected override void WhenStarted() => FloorLevel = Math.Min(FloorLevel, Transform.Position.Y);

    protected override void EveryFrame()
    {
        var delta = FrameTime.Delta;
        Transform.LocalPosition += Speed * delta;
        Transform.Turn(AngleSpeed * delta);
        Speed = (Speed + Gravity * delta) * Drag;
        var isBounce = UseBounce && Transform.LocalPosition.Y <= FloorLevel && Speed.Y < 0;
        if (isBounce)
        {
            Transform.LocalPosition = Transform.LocalPosition.SetY(FloorLevel - Depth);
            Speed *= BounseKoef;
        }

        // It fades out during the last quarter of its life.
        var alpha = Life > 0 ? Math.Clamp(4 - 4 * Time / Life, 0, 1) : 1;
        foreach (var sprite in sprites)
            sprite.Color = new(1, 1, 1, alpha);
        if (Life > 0 && Time > Life)
            Destroy(SceneObject);
        else if (Life <= 0 && isBounce && Speed.LengthSquared() < RestingSpeed * RestingSpeed)
            Destroy(this);
        Time += delta;
    }
}
