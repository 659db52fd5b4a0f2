/*
 * Triggers one vibration and completes in the same call.
 */
namespace Vantor.SDK;

/// <summary>The device vibrates once.</summary>
public class TutorialActionVibrate : TutorialAction
{
    protected override void Begin()
    {
        VibrationManager.Vibrate();
        Complete();
    }
}
