namespace Vantor.SDK;

/// <summary>A component that stands on the <see cref="Map"/>: it covers cells and takes taps.</summary>
public interface IMapObject : IClickable, IClickChargeable, IIsClickable
{
    /// <summary>Whether the object covers cells but cannot be tapped through them.</summary>
    bool UnclickableByNode { get; }

    /// <summary>Mirrored: width and depth change places on the ground.</summary>
    bool IsFlipped { get; set; }
    bool IsFlipable { get; }

    /// <summary>Whether the object moves around. It then occupies no cell and is tapped through its own shape.</summary>
    bool IsDynamic { get; }

    /// <summary>Returns the width, height and depth.</summary>
    /// <param name="applyFlip">Swaps width and depth if the object is flipped.</param>
    Vector3 GetSize(bool applyFlip);
}
