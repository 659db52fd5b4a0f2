namespace Vantor.SDK;

/// <summary>Moves the view a little and back: it shakes, or gives way to a drag. One such movement at a time.</summary>
public partial class GameCamera
{
    /// <summary>How far a held map gives way to a drag at most, in world units.</summary>
    const float MostTug = 0.9f;

    Vector3 _shakeOffset;
    Coroutine _shakeRoutine;

    /// <summary>Shakes with jolts of constant strength, in world units.</summary>
    public void ShakeUniform(float force, float duration) => Shake(ShakeRoutine(force, duration));

    /// <summary>Shakes with a soft sway. A greater force makes it faster.</summary>
    public void ShakePerlin(float force, float duration) => Shake(CameraShake(force, duration));

    public void ShakeStop()
    {
        this.StopCoroutine(ref _shakeRoutine);
        _shakeOffset = Vector3.Zero;
    }

    /// <summary>A map that a lesson holds still gives way a little while the player drags it. It does not in a scene, where there is nothing to do.</summary>
    void Tug(Vector2 from)
    {
        if (AllowedTotal.Count > 0)
            Shake(TugRoutine(from));
    }

    void Shake(IEnumerator routine)
    {
        ShakeStop();
        _shakeRoutine = StartCoroutine(routine);
    }

    IEnumerator TugRoutine(Vector2 from)
    {
        while (Pointer.Held && !IsMoveAllowed)
        {
            var way = PointScreen2World(from) - PointScreen2World(Pointer.Position);
            _shakeOffset = way * (MostTug / (MostTug + way.Length()));
            yield return null;
        }
        while (_shakeOffset.LengthSquared() > 0.0001f)
        {
            _shakeOffset *= 1 - Math.Clamp(FrameTime.Delta * 12, 0, 1);
            yield return null;
        }
        _shakeOffset = Vector3.Zero;
    }

    IEnumerator ShakeRoutine(float force, float duration)
    {
        var shakeEndTime = FrameTime.ExactNow + duration;
        while (FrameTime.ExactNow < shakeEndTime)
        {
            _shakeOffset = new(Maths.Normalize(Dice.InCircle) * force, 0);
            for (var i = 0; i < 3; i++)
                yield return null;
        }
        yield return null;
        _shakeOffset = Vector3.Zero;
    }

    IEnumerator CameraShake(float force, float duration)
    {
        var shakeEndTime = FrameTime.ExactNow + duration;
        while (FrameTime.ExactNow < shakeEndTime)
        {
            var time = (float)((shakeEndTime - FrameTime.ExactNow) * force);
            var goal = new Vector3(Maths.Noise(0, time) * 0.1f - 0.05f, 0, Maths.Noise(time, time) * 0.1f - 0.05f);
            _shakeOffset = Vector3.Lerp(_shakeOffset, goal, Math.Clamp(FrameTime.Delta * force, 0, 1));
            yield return null;
        }
        while (_shakeOffset.LengthSquared() > 0.001f)
        {
            _shakeOffset = Vector3.Lerp(_shakeOffset, Vector3.Zero, Math.Clamp(FrameTime.Delta, 0, 1));
            yield return null;
        }
        _shakeOffset = Vector3.Zero;
    }
}
