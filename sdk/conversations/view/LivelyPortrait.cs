namespace Vantor.SDK;

/// <summary>
/// Lets a portrait breathe, blink, and move its mouth while it speaks. It changes a few times a second only, because each change draws a part of the
/// window anew.
/// </summary>
public class LivelyPortrait : SceneComponent
{
    const float BreathLength = 3.6f, BreathStep = 0.14f, BreathDepth = 0.008f, BlinkLength = 0.13f;

    [Stored, Description("the picture of each mood. Its children Blink and Speech lie over it for a moment")]
    SceneObject[] moods = [];

    Func<bool> isSpeaking;
    double nextBreath, nextBlink, nextSyllable;
    bool isListener, isBlinking, isMouthMoved;

    /// <summary>Moves the mouth of the portrait below an object while the function returns true. Null is for a listener, who also stops breathing visibly.</summary>
    public static void SetSpeech(SceneObject speaker, Func<bool> isSpeaking)
    {
        if (speaker.GetBelow<LivelyPortrait>() is var portrait && portrait != null)
            (portrait.isSpeaking, portrait.isListener) = (isSpeaking, isSpeaking == null);
    }

    protected override void WhenEnabled() => (nextBreath, nextBlink) = (FrameTime.ExactRealNow, FrameTime.ExactRealNow + Between(1, 3));

    protected override void EveryFrame()
    {
        var now = FrameTime.ExactRealNow;
        if (now >= nextBreath && !isListener)
        {
            nextBreath = now + BreathStep;
            var breath = 0.5f - 0.5f * MathF.Cos((float)(now / BreathLength % 1) * MathF.Tau);
            foreach (var mood in moods)
                mood.Transform.LocalScale = new(1, 1 + BreathDepth * breath, 1);
        }
        if (now >= nextBlink)
        {
            isBlinking = !isBlinking;
            // Now and then it blinks twice.
            nextBlink = now + (isBlinking ? BlinkLength : Random.Shared.Next(5) == 0 ? BlinkLength : Between(2.2f, 5.5f));
            Show("Blink", isBlinking);
        }
        if (now < nextSyllable || (isSpeaking == null && !isMouthMoved))
            return;
        var speaks = isSpeaking != null && isSpeaking();
        nextSyllable = now + Between(0.09f, 0.17f);
        if (speaks || isMouthMoved)
            Show("Speech", isMouthMoved = speaks && !isMouthMoved);
    }

    protected override void WhenDisabled()
    {
        (isSpeaking, isListener, isBlinking, isMouthMoved) = (null, false, false, false);
        Show("Blink", false);
        Show("Speech", false);
    }

    static float Between(float low, float high) => low + (high - low) * Random.Shared.NextSingle();

    void Show(string change, bool isShown)
    {
        foreach (var mood in moods)
            if (mood.Transform.Find(change) is var part && part != null)
                part.SceneObject.SetActive(isShown);
    }
}
