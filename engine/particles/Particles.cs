namespace Vantor.Engine;

/// <summary>
/// Emits small pictures and lets them fly, in the world or inside a canvas. They always face the camera and are sorted with
/// everything else as one. Sizes and speeds are in units of the object.
/// </summary>
public sealed partial class Particles : Painter, IMoving
{
    const int TableSize = 64, FirstRoom = 16;

    static readonly MotionList<Particles> moving = new(30);

    [Description("pictures of the particles: each takes one, or runs through all")]
    public Sprite?[] Sprites = [];
    [Description("runs through all pictures during its life, instead of keeping one")]
    public bool PicturesOverLife;

    [Description("seconds in which it emits")]
    public float Duration = 1;
    public bool Loop;
    [Description("starts by itself whenever its object is switched on")]
    public bool PlayWhenEnabled = true;
    [Description("destroys its object when the last particle has ended")]
    public bool DestroyAtEnd;

    [Description("particles a second")]
    public ParticleValue EmissionRate = 0;
    [Description("multiplies EmissionRate")]
    public float Rate = 1;
    [Description("particles that come all at once: `12`, or `8..12@0.3` for a count at a time")] public ParticleBurst[] Bursts = [];
    [Description("the most particles that live at once")] public int MostParticles = 1000;

    [Description("in seconds")] public ParticleValue StartLifetime = 1;
    [Description("units of the object per second")] public ParticleValue StartSpeed = 1;
    [Description("the longer side, in units of the object")] public ParticleValue StartSize = 1;
    [Description("in degrees")] public ParticleValue StartAngle = 0;
    [Description("degrees per second")] public ParticleValue Spin = 0;
    public ParticleColor StartColor = Color.White;

    public ParticleShape Shape;
    [Description("the radius of a Circle or Ring, or the size of a Box")] public Vector3 ShapeScale = Vector3.One;
    [Description("where they fly: degrees from the object's right, 90 is up")]
    public float Direction = 90;
    [Description("they fly in the object's own x-y plane. Otherwise, and outside of canvases, in the one that the main camera sees")]
    public bool OwnPlane;
    [Description("how far their ways lie apart in degrees. With 360 they fly all round, and out of a circle or ring, flattened like it")]
    public float Spread = 360;

    [Description("units a second by which each second pulls them down")]
    public ParticleValue Gravity = 0;
    [Description("the share of its speed that a particle loses in a second")]
    public float Drag;
    [Description("factors for size and colour, from the start of a life to its end")]
    public Curve SizeOverLife = Curve.Constant(1);
    public ColorLine ColorOverLife = new();

    [Description("they move with the object; otherwise they stay in the world where they are")]
    public bool Local;
    [Description("whether the scale of its parents counts too, or only its own")] public ParticleScaling Scaling;

    [Description("while it emits out of view, it advances only a few times a second; for slow loops such as smoke")]
    public bool RestsUnseen;

    // Most effects of a scene never run.
    Particle[] particles = [];
    int count;
    float time, owed;
    uint chance = 1;
    Bounds bounds;
    UnseenPace pace;

    bool IMoving.IsListed { get; set; }

    /// <summary>The random seed. With 0, a different one is used each time.</summary>
    public int Seed { get; set; }

    /// <summary>True while it emits.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>How many particles there are.</summary>
    public int Count => count;

    public override Bounds Bounds => bounds;

    /// <summary>Starts emitting, together with all effects below it. An effect that is playing already continues.</summary>
    public void Play() => ForAll(static one => one.Begin());

    /// <summary>Stops emitting, together with all effects below it. Live particles continue.</summary>
    public void Stop() => ForAll(static one => one.IsPlaying = false);

    /// <summary>Removes all particles, also of effects below.</summary>
    public void Clear() => ForAll(static one => one.Empty());

    /// <summary>Removes all particles and resets the time and the random sequence.</summary>
    public void Restart()
    {
        Empty();
        (time, owed) = (0, 0);
        chance = Seed != 0 ? (uint)Seed : (uint)Dice.Range(1, int.MaxValue);
    }

    /// <summary>Whether it emits or has live particles.</summary>
    /// <param name="withChildren">Also counts the effects below it.</param>
    public bool IsAlive(bool withChildren = true)
    {
        if (IsPlaying || count > 0)
            return true;
        if (!withChildren)
            return false;
        foreach (var one in SceneObject.GetAllBelow<Particles>())
            if (one != this && (one.IsPlaying || one.count > 0))
                return true;
        return false;
    }

    /// <summary>Gives the particles another picture.</summary>
    public void SetSprite(int index, Sprite? sprite)
    {
        if (index >= Sprites.Length)
            Array.Resize(ref Sprites, index + 1);
        Sprites[index] = sprite;
        Drawing.Touch();
    }

    public void Emit(int number)
    {
        var frame = new Frame(this);
        for (int i = 0; i < number; i++)
            Add(frame, null, null, true);
    }

    /// <summary>Emits one particle at a place in the effect's space.</summary>
    /// <param name="lifetime">Seconds.</param>
    /// <param name="applyShape">Starts somewhere in the shape around that place.</param>
    public void Emit(Vector3 position, float lifetime, bool applyShape) => Add(new Frame(this), position, lifetime, applyShape);

    /// <summary>Copies the live particles into an array and returns their number.</summary>
    public int Read(Particle[] into)
    {
        int number = Math.Min(count, into.Length);
        Array.Copy(particles, into, number);
        return number;
    }

    /// <summary>Replaces the live particles.</summary>
    public void Write(Particle[] from, int number)
    {
        Reserve(number);
        Array.Copy(from, particles, number);
        count = number;
        moving.Add(this);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        if (PlayWhenEnabled)
            Begin();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        IsPlaying = false;
        Empty();
    }

    void ForAll(Action<Particles> what)
    {
        foreach (var one in SceneObject.GetAllBelow<Particles>(hidden: true))
            what(one);
    }

    void Begin()
    {
        if (IsPlaying || !IsActiveAndEnabled)
            return;
        (IsPlaying, time, owed) = (true, 0, 0);
        if (count == 0)
            Restart();
        moving.Add(this);
    }

    void Empty()
    {
        if (count > 0)
            Drawing.Touch();
        count = 0;
    }

    void Reserve(int number)
    {
        if (number > particles.Length)
            Array.Resize(ref particles, Math.Max(number, Math.Max(FirstRoom, particles.Length * 2)));
    }
}
