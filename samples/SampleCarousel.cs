namespace Vantor.Samples;

/// <summary>Shows pictures in a row that a scroller moves.</summary>
public sealed class SampleCarousel : Carousel<Sprite, SampleCarousel.Shared>
{
    public SceneObject Cell;
    public Sprite[] Pictures = [];

    /// <summary>The context that its cells share.</summary>
    public sealed class Shared
    {
        public CarouselScroller Scroller;
        /// <summary>The distance from where a cell appears to where it disappears.</summary>
        public float Way;
    }

    protected override SceneObject CellPrefab => Cell;

    protected override void WhenCreated()
    {
        var scroller = SceneObject.Get<CarouselScroller>();
        (Context.Scroller, Context.Way) = (scroller, scroller.ItemLength / CellInterval);
        scroller.ItemCount = Pictures.Length;
        scroller.PositionChanged += UpdatePosition;
        UpdateContents(Pictures);
    }
}
