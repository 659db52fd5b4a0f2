namespace Vantor.Engine;

/// <summary>The time by which sounds are scheduled: that of the samples, not of the frames.</summary>
public static class SoundClock
{
    /// <summary>Seconds, always above 0.</summary>
    public static double Now => 1 + (double)SoundOutput.Mixer.Now / SoundOutput.Mixer.Frequency;

    internal static long ToSample(double time) => (long)Math.Round((time - 1) * SoundOutput.Mixer.Frequency);
}
