namespace Vantor.Engine;

/// <summary>A state of an animator, with its clip and its outgoing transitions.</summary>
sealed class AnimState(string name)
{
    public string Name { get; } = name;
    public int Hash { get; } = Maths.Hash(name);

    public AnimClip? Clip;
    /// <summary>Seconds of its clip.</summary>
    public float Length => Clip == null ? 0 : Clip.Length;
    public float Speed = 1;
    /// <summary>Seconds in which another state fades into this one.</summary>
    public float Fade;
    /// <summary>The index of the parameter that sets the position in the clip, from 0 to 1, or -1 if time does.</summary>
    public int TimeBy = -1;
    public readonly List<AnimTransition> Ways = [];
}
