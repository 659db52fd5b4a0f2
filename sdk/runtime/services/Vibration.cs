namespace Vantor.SDK;

/// <summary>The device's vibrator, whatever the player has chosen. The game calls <see cref="VibrationManager"/>.</summary>
public static class Vibration
{
    public static void Vibrate(long milliseconds) => Device.Vibrate((int)milliseconds);

    public static void Vibrate() => ServiceLog.Write("vibration", "default length");

    public static void Cancel() => ServiceLog.Write("vibration", "cancelled");
}
