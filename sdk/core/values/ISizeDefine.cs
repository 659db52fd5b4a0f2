namespace Vantor.SDK;

/// <summary>Something with an extent: width, height and depth.</summary>
public interface ISizeDefine
{
    Vector3 Size { get; }
}
