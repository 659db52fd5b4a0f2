namespace Vantor.SDK;

/// <summary>Shows a new text at once, fading in, or typed character by character.</summary>
public class TextEffect
{
    /// <summary>Which random characters stand in the places that are not typed yet.</summary>
    public enum ScrambleMode { None, All, Uppercase, Lowercase, Numerals, Custom }

    const string Uppercase = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", Lowercase = "abcdefghijklmnopqrstuvwxyz", Numerals = "0123456789";

    [Stored] TextEffectType type;
    [Stored] EaseType ease = EaseType.easeOutQuad;

    [Stored, Description("seconds for the whole text, or for each character with durationPerChar")]
    float duration = 1;

    [Stored, Description("the duration is for each character, not for the whole text")] bool durationPerChar;

    [Stored, Description("typing starts from an empty text, not from the old one")]
    bool autoClear;

    [Stored] ScrambleMode scrambleMode;

    [Stored, Sound, Description("played while characters are typed")]
    string typingSound = "";

    MotionHandle motion;
    Action<float> show;
    double finishedAt = double.MinValue;

    public TextEffectType Type => type;

    /// <summary>True while the last text is still fading in or being typed.</summary>
    public bool IsRunning => motion.IsRunning;

    public void Do(Text textComponent, string text)
    {
        if (type == TextEffectType.None)
            textComponent.text = text;
        else if (type == TextEffectType.Fade)
            DoFade(textComponent, text);
        else if (type == TextEffectType.Scramble)
            DoScramble(textComponent, text);
    }

    /// <summary>Shows the whole text for a press. Returns false for a press that means to go on, which the second half of a double tap does not.</summary>
    public bool Finish()
    {
        if (!IsRunning)
            return PressGuard.WasOnItsWay(finishedAt);
        motion.Kill();
        show(1);
        finishedAt = FrameTime.ExactRealNow;
        return true;
    }

    void DoFade(Text target, string text)
    {
        target.text = text;
        Start(target, duration, alpha => target.Color = target.Color.WithAlpha(alpha));
    }

    void DoScramble(Text target, string text)
    {
        var old = autoClear ? "" : target.text;
        var typed = -1;
        Start(target, durationPerChar ? duration * text.Length : duration, progress =>
        {
            var count = Math.Clamp((int)(progress * text.Length), 0, text.Length);
            if (count == typed && scrambleMode == ScrambleMode.None)
                return;
            if (count > 0 && count > typed && count < text.Length)
                Sound.Play(typingSound);
            typed = count;
            target.text = count == text.Length ? text : text[..count] + Untyped(text, old, count, target.RichText);
        });
    }

    void Start(Text target, float seconds, Action<float> apply)
    {
        Motion.KillAll(target.Transform);
        show = apply;
        apply(seconds > 0 ? 0 : 1);
        if (seconds > 0)
            motion = Motion.Value(target, 0, 1, seconds, apply, Easing.Curve(ease));
    }

    string Untyped(string text, string old, int count, bool hasTags)
    {
        if (scrambleMode != ScrambleMode.None)
            return RandomCharacters(text.Length - count);
        // The rest is laid out without being seen, so that a word does not jump to the next line while it is typed.
        if (old.Length == 0 && hasTags)
            return $"<color=#00000000>{text[count..]}</color>";
        return old[Math.Min(count, old.Length)..];
    }

    string RandomCharacters(int count)
    {
        var characters = scrambleMode switch
        {
            ScrambleMode.Uppercase => Uppercase,
            ScrambleMode.Lowercase => Lowercase,
            ScrambleMode.Numerals => Numerals,
            _ => Uppercase + Lowercase + Numerals,
        };
        return Random.Shared.GetString(characters, count);
    }
}
