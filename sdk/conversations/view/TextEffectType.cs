namespace Vantor.SDK;

/// <summary>How a new text comes on screen: at once, fading in, or typed.</summary>
public enum TextEffectType : byte
{
    None = 0,
    Fade = 1,
    Scramble = 2,
}
