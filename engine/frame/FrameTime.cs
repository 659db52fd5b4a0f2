namespace Vantor.Engine;

/// <summary>The game's clocks, in seconds unless stated otherwise. They do not advance during a frame.</summary>
public static class FrameTime
{
    static double now, realNow, sceneLoadedAt, stepsOwed;
    static DateTime? steppedUtc;

    /// <summary>The scaled time since the last frame. Inside a fixed step it is the length of the step.</summary>
    public static float Delta { get; private set; }

    /// <summary>The unscaled time since the last frame.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>The scaled frame time, smoothed.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>The length of a fixed step.</summary>
    public const float StepLength = 0.02f;

    /// <summary>The most time that fixed steps catch up in one frame.</summary>
    const double MostOwed = 0.1;

    /// <summary>Scaled time since the start. Add to it and compare it: this stays exact in a game that runs for weeks.</summary>
    public static double ExactNow => now;

    /// <inheritdoc cref="ExactNow"/>
    public static double ExactRealNow => realNow;

    /// <summary>Scaled time since the start, rounded. After a day it moves in steps of 8 ms.</summary>
    public static float Now => (float)now;

    /// <summary>Time since the start, rounded like <see cref="Now"/>.</summary>
    public static float RealNow => (float)realNow;

    /// <summary>Scaled time since the last scene was loaded.</summary>
    public static float SinceSceneLoad => (float)(now - sceneLoadedAt);

    /// <summary>The number of frames since the start, including the current one.</summary>
    public static int Count { get; private set; }

    /// <summary>The speed of scaled time: 1 is real time and 0 stops it.</summary>
    public static float Scale { get; set => field = Math.Max(value, 0); } = 1;

    /// <summary>The target frame rate. Below 1, the display's refresh rate is used.</summary>
    public static int TargetRate { get; set; } = -1;

    /// <summary>Whether the window may run fewer frames than <see cref="TargetRate"/> while nobody touches the game.</summary>
    public static bool MayRest { get; set; }

    /// <summary>Whether the window runs fewer frames for that reason. Such frames say nothing about the machine's speed.</summary>
    public static bool IsResting { get; set; }

    /// <summary>The current time. A test may set it, and from then on it advances with the frames.</summary>
    public static DateTime UtcNow { get => steppedUtc ?? DateTime.UtcNow; set => steppedUtc = value; }

    /// <summary>The player's time zone.</summary>
    public static TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    /// <summary>How much of the next fixed step has passed, from 0 to 1.</summary>
    internal static float StepFraction => Math.Clamp((float)stepsOwed / StepLength, 0, 1);

    /// <summary>Returns where something is that has moved at a steady speed since the start, and begins anew after each round.</summary>
    public static float Cycle(double speed, double round = Math.Tau) => (float)(now * speed % round);

    internal static void BeginFrame(float realDelta)
    {
        RealDelta = Math.Max(realDelta, 0);
        Delta = RealDelta * Scale;
        SmoothDelta = Count == 0 ? Delta : float.Lerp(SmoothDelta, Delta, 0.2f);
        now += Delta;
        realNow += RealDelta;
        steppedUtc += TimeSpan.FromSeconds(RealDelta);
        stepsOwed = Math.Min(stepsOwed + Delta, MostOwed);
        Count++;
    }

    /// <summary>Begins the next fixed step that is due, if any.</summary>
    internal static bool BeginStep()
    {
        // A small tolerance, so that frames of 0.02 s have exactly one step each.
        if (stepsOwed < StepLength - 1e-6)
            return false;
        stepsOwed -= StepLength;
        Delta = StepLength;
        return true;
    }

    internal static void EndSteps() => Delta = RealDelta * Scale;

    internal static void MarkSceneLoad() => sceneLoadedAt = now;
}
