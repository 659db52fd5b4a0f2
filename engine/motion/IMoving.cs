namespace Vantor.Engine;

/// <summary>Something that is stepped in every frame until it reports that it is done.</summary>
interface IMoving
{
    /// <summary>Kept by the <see cref="MotionList{T}"/> that it is in.</summary>
    bool IsListed { get; set; }

    /// <summary>Advances by one frame. Returns false when it has finished.</summary>
    bool Step();
}
