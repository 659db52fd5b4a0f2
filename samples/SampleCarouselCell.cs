namespace Vantor.Samples;

/// <summary>A picture of a <see cref="SampleCarousel"/>: largest in the middle, where a tap brings it.</summary>
public sealed class SampleCarouselCell : CarouselCell<Sprite, SampleCarousel.Shared>, IPointerClick
{
    public Image picture;

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging)
            Context.Scroller.ScrollTo(Index, 0.4f);
    }

    public override void UpdateContent(Sprite item) => picture.Sprite = item;

    public override void UpdatePosition(float position)
    {
        var way = position - 0.5f;
        ((RectTransform)Transform).AnchoredPosition = new(way * Context.Way, 0);
        Transform.LocalScale = new(1 - Math.Abs(way) * 0.7f);
    }
}
