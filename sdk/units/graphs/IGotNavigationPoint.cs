namespace Vantor.SDK;

/// <summary>An object that tells walking figures where to stand in front of it.</summary>
public interface IGotNavigationPoint
{
    /// <summary>The vector from the object to the stand point.</summary>
    Vector3 Offset { get; }

    /// <summary>How many degrees the approach may turn away from the direction of the offset.</summary>
    float OffsetRange { get; }
}
