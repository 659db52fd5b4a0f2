namespace Vantor.SDK;

public static class ExAnimator
{
    public static bool HasParameter(this Animator _animator, string _name, ParameterKind? _type = null) =>
        HasParameter(_animator, Maths.Hash(_name), _type);

    public static bool HasParameter(this Animator _animator, int _hash, ParameterKind? _type = null)
    {
        foreach (var parameter in _animator.Parameters)
            if (parameter.Hash == _hash && (_type == null || parameter.Kind == _type))
                return true;
        return false;
    }

    /// <summary>Waits until the current loop of a layer's animation ends, or that of the animation it is changing to.</summary>
    public static IEnumerator WaitForAnimationEnd(this Animator _animator, int _layerIndex = 0)
    {
        // The animator applies the calls made to it only in its next update.
        yield return null;
        var state = _animator.InTransition(_layerIndex) ? _animator.Next(_layerIndex) : _animator.Current(_layerIndex);
        yield return Yield.Seconds(state.Length * (1 - state.NormalizedTime % 1));
    }
}
