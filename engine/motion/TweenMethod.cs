namespace Vantor.Engine;

/// <summary>How a tween gathers and loses speed on its way.</summary>
public enum TweenMethod
{
    Linear,
    EaseIn,
    EaseOut,
    EaseInOut,
}
