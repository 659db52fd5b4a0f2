namespace Vantor.SDK;

/// <summary>An item of a <see cref="QuadTree{T}"/>. Its rectangle must not change while the tree holds it.</summary>
public interface IHasRectangle
{
    Rect Rect { get; }
}
