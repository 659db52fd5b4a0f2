namespace Vantor.Engine;

/// <summary>One of the things that an animator can do, with its clip and the ways out.</summary>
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
    /// <summary>The parameter that says where in the clip it stands, 0 to 1; -1: time does.</summary>
    public int TimeBy = -1;
    public readonly List<AnimTransition> Ways = [];
}
