namespace Vantor.Engine;

/// <summary>The clock by which sounds are scheduled. It counts mixed samples, not frames.</summary>
public static class SoundClock
{
    /// <summary>Seconds, always above 0.</summary>
    public static double Now => 1 + (double)SoundOutput.Mixer.Now / SoundOutput.Mixer.Frequency;

    internal static long ToSample(double time) => (long)Math.Round((time - 1) * SoundOutput.Mixer.Frequency);
}
