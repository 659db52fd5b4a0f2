namespace Vantor.SDK;

/// <summary>Lets any module show visual effects. Nothing happens until a subscriber shows them.</summary>
public static class Effects
{
    public delegate void EffectRequestDelegate(Vector3 _position, string _effectName);

    public static event EffectRequestDelegate OnEffectRequested;

    /// <summary>Plays the effect once at a place in the world.</summary>
    public static void Play(Vector3 _position, string _effectName) => OnEffectRequested?.Invoke(_position, _effectName);
}
