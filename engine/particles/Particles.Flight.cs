/*
 * Advances an effect step by step: particles fly, new ones are added, then the bounds are
 * measured, so a new particle is first seen where it began. EmitDue turns elapsed time into a
 * number of particles, and Add starts each, using a Frame to bring place and direction into the
 * space of the particles. Live particles fill the front of the array without gaps, up to count.
 */
namespace Vantor.Engine;

// How particles begin and fly.
partial class Particles
{
    /// <summary>The effect's position and axes in the space of its particles, computed once for all particles that start together.</summary>
    readonly struct Frame
    {
        public readonly Vector3 Origin;
        public readonly Quaternion Turn;
        public readonly float Size;

        public Frame(Particles effect)
        {
            var place = effect.Transform;
            var camera = effect.OwnPlane || place is RectTransform ? null : Camera.Main;
            Turn = camera != null ? camera.Transform.Rotation : place.Rotation;
            (Origin, Size) = (place.Position, effect.WorldSize);
            // Drawing applies the object's position, rotation and scale to local particles, so
            // they are taken out here. In the object's own plane, no rotation is left.
            if (effect.Local)
                (Origin, Size, Turn) = (Vector3.Zero, 1, Quaternion.Conjugate(place.Rotation) * Turn);
        }

        /// <summary>Converts a vector from the plane of flight to the space of the particles.</summary>
        public Vector3 Way(Vector3 flat) => Vector3.Transform(flat, Turn) * Size;
    }

    /// <summary>The length of one unit of the effect in the world.</summary>
    float WorldSize => Math.Abs(Scaling == ParticleScaling.Local ? Transform.LocalScale.X : Transform.WorldScale.X);

    Matrix4x4 ToWorld
    {
        get
        {
            if (Scaling == ParticleScaling.Hierarchy)
                return Transform.LocalToWorld;
            var place = Matrix4x4.CreateScale(Transform.LocalScale) * Matrix4x4.CreateFromQuaternion(Transform.Rotation);
            place.Translation = Transform.Position;
            return place;
        }
    }

    bool IMoving.Step()
    {
        float delta = FrameTime.Delta;
        // The pace can skip a step and takes delta by reference, so the code below must use delta
        // and not read the frame time again.
        if (!pace.TryStep(this, RestsUnseen && IsPlaying && !IsVisible, ref delta))
            return true;
        if (!IsActiveAndEnabled)
            return false;
        Fly(delta);
        if (IsPlaying)
            EmitDue(delta);
        Measure();
        Drawing.Touch();
        if (IsPlaying || count > 0)
            return true;
        if (DestroyAtEnd && !IsAlive())
            Destroy(SceneObject);
        // With DestroyAtEnd the effect asks for further steps until those below it have ended too.
        return DestroyAtEnd;
    }

    void Fly(float delta)
    {
        // The power makes drag independent of the step length: a Drag of 0.75 leaves a quarter of
        // the speed after one step of 1 s, and also after two of 0.5 s, which each leave half.
        float keep = MathF.Pow(Math.Clamp(1 - Drag, 0, 1), delta);
        var down = Local ? Vector3.Transform(-Vector3.UnitY, Quaternion.Conjugate(Transform.Rotation)) : -Vector3.UnitY * WorldSize;
        var pull = down * (Gravity.Evaluate(Duration > 0 ? time / Duration : 0) * delta);
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var particle = ref particles[i];
            particle.Remaining -= delta;
            if (particle.Remaining <= 0)
                continue;
            particle.Velocity = (particle.Velocity + pull) * keep;
            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
            // The surviving particles keep their order, which is their drawing order.
            if (kept != i)
                particles[kept] = particle;
            kept++;
        }
        count = kept;
    }

    void EmitDue(float delta)
    {
        // While time stands still, a burst at 0 would be due in every frame.
        if (delta <= 0)
            return;
        float before = time;
        time += delta;
        var frame = new Frame(this);
        float share = Duration > 0 ? Math.Min(time / Duration, 1) : 0;
        // The fraction carries over: 30 a second in steps of 1/60 s adds 0.5 each time, so a
        // particle starts every second step. Time past Duration does not count, and the cap bounds
        // the loop below.
        owed = Math.Min(owed + EmissionRate.Evaluate(share) * Rate * Math.Min(delta, Math.Max(Duration - before, 0)), MostParticles);
        for (; owed >= 1; owed--)
            Add(frame, null, null, true);
        // A step covers the times after `before`, up to and including `time`, so a burst at 0.3
        // starts in the step from 0.28 to 0.31 and not in the next. A burst at 0 needs its own
        // test.
        foreach (ref readonly var burst in Bursts.AsSpan())
            if ((burst.Time > before || (before == 0 && burst.Time == 0)) && burst.Time <= time)
                for (int left = (int)MathF.Round(Math.Min(burst.Count.Draw(share, Chance()), MostParticles)); left > 0; left--)
                    Add(frame, null, null, true);
        if (time < Duration)
            return;
        // A loop begins again at exactly 0, without the overshoot, because the test for bursts at
        // 0 relies on it.
        if (Loop)
            time = 0;
        else
            IsPlaying = false;
    }

    void Add(in Frame frame, Vector3? place, float? lifetime, bool applyShape)
    {
        if (count >= MostParticles)
            return;
        Reserve(count + 1);
        float share = Duration > 0 ? Math.Min(time / Duration, 1) : 0;
        var start = applyShape ? Start() : Vector3.Zero;
        float way = Direction + Spread * (Chance() - 0.5f);
        bool isOutward = Spread >= 360 && applyShape && Shape is ParticleShape.Circle or ParticleShape.Ring;
        var (sin, cos) = MathF.SinCos(way * MathF.PI / 180);
        // Outward speed grows with the distance from the centre: with a ShapeScale of 2 by 1, a
        // start at (2, 0) gives length 1, and one at (0, 1) gives 0.5.
        var direction = isOutward ? start / Math.Max(Math.Max(ShapeScale.X, ShapeScale.Y), 1e-6f) : new Vector3(cos, sin, 0);
        float life = lifetime ?? StartLifetime.Draw(share, Chance());
        // The random draws happen in the order written, so reordering these lines changes what a
        // seed produces.
        particles[count++] = new Particle
        {
            Position = (place ?? frame.Origin) + frame.Way(start),
            Velocity = frame.Way(direction) * StartSpeed.Draw(share, Chance()),
            Remaining = life,
            StartLifetime = life,
            Size = StartSize.Draw(share, Chance()),
            Angle = StartAngle.Draw(share, Chance()),
            Spin = Spin.Draw(share, Chance()),
            Color = StartColor.Evaluate(Chance()),
            Picture = PicturesOverLife || Sprites.Length < 2 ? 0 : (int)(Chance() * Sprites.Length) % Sprites.Length,
        };
        moving.Add(this);
    }

    Vector3 Start()
    {
        if (Shape == ParticleShape.Point)
            return Vector3.Zero;
        if (Shape == ParticleShape.Box)
            return new Vector3(Chance() - 0.5f, Chance() - 0.5f, 0) * ShapeScale;
        var (sin, cos) = MathF.SinCos(Chance() * MathF.Tau);
        // The root spreads starts evenly over the area: a quarter of the draws fall within half
        // the radius, which encloses a quarter of the circle.
        float radius = Shape == ParticleShape.Ring ? 1 : MathF.Sqrt(Chance());
        return new Vector3(cos, sin, 0) * radius * ShapeScale;
    }

    /// <summary>Returns the next random number from 0 to 1 of the effect's own sequence, so that a seed reproduces the effect.</summary>
    float Chance()
    {
        // This is a xorshift generator. A state of 0 would stay 0, so it must start from another
        // number. The upper 24 bits fit a float exactly and keep the result below 1.
        chance ^= chance << 13;
        chance ^= chance >> 17;
        chance ^= chance << 5;
        return (chance >> 8) / (float)(1 << 24);
    }

    void Measure()
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        float most = 0;
        for (int i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            low = Vector3.Min(low, particle.Position);
            high = Vector3.Max(high, particle.Position);
            most = Math.Max(most, particle.Size);
        }
        if (count == 0)
            low = high = Local ? Vector3.Zero : Transform.Position;
        bounds = Bounds.FromCorners(low, high);
        if (Local)
            bounds = bounds.Through(ToWorld);
        // The corners enclose just the centres. The factor 1.5 allows for pictures turned by any
        // angle, as the diagonal of a square is about 1.414 sides.
        bounds.Size += new Vector3(most * 1.5f * WorldSize);
    }
}
