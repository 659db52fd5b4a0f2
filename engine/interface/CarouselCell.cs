namespace Vantor.Engine;

/// <summary>Shows one item of a <see cref="Carousel{TItem, TContext}"/>. A few cells serve all items in turn.</summary>
public abstract class CarouselCell<TItem, TContext> : SceneComponent where TContext : class, new()
{
    /// <summary>The number of the item it shows, -1 before the first one.</summary>
    public int Index { get; internal set; } = -1;

    /// <summary>Whether the items have changed while it was out of view.</summary>
    internal bool IsOutdated { get; set; }

    /// <summary>What the carousel and all its cells share.</summary>
    public TContext Context { get; internal set; } = null!;

    /// <summary>Called once, after the index and the context are set.</summary>
    public virtual void Initialize() { }

    public abstract void UpdateContent(TItem item);

    /// <summary>Called with the cell's position: 0 is the start of the view and 1 is its end.</summary>
    public abstract void UpdatePosition(float position);
}
