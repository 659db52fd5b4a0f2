namespace Vantor.SDK;

/// <summary>A component that stands on the <see cref="Map"/>: it covers cells and takes taps.</summary>
public interface IMapObject : IClickable, IClickChargeable, IIsClickable
{
    /// <summary>Covers cells without being tapped through them.</summary>
    bool UnclickableByNode { get; }

    /// <summary>Mirrored: width and depth change places on the ground.</summary>
    bool IsFlipped { get; set; }
    bool IsFlipable { get; }

    /// <summary>Moves about: it is on no cell, and is tapped through a shape of its own.</summary>
    bool IsDynamic { get; }

    /// <summary>Width, height and depth.</summary>
    /// <param name="applyFlip">As it stands, and not as it was made.</param>
    Vector3 GetSize(bool applyFlip);
}
