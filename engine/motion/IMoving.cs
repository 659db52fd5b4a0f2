namespace Vantor.Engine;

/// <summary>Something that moves from frame to frame until it says that it is done.</summary>
interface IMoving
{
    /// <summary>Kept by the <see cref="MotionList{T}"/> that it is in.</summary>
    bool IsListed { get; set; }

    /// <summary>One frame; false when nothing is left to do.</summary>
    bool Step();
}
