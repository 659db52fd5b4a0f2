namespace Vantor.SDK;

/// <summary>Changes the width of an image. One that is stretched with its parent follows it.</summary>
public class SizeSlider : Slider
{
    [Description("its own if not set")]
    public RectTransform Image;

    [Description("full at 0")]
    public bool InvertSlider;

    [Stored, Description("never gets so narrow that its corners lose their shape")]
    bool useSafeWidth = true;

    [Stored, Description("the least width, as a part of the whole")]
    float safeWidthPart = 0.1f;

    float width;
    Coroutine initTimeoutRoutine;

    public override float Value
    {
        get => base.Value;
        set
        {
            base.Value = value;
            if (Measure())
                Show();
        }
    }

    bool isStretchedX => Image.AnchorMin.X != Image.AnchorMax.X;

    protected override void WhenDisabled() => this.StopCoroutine(ref initTimeoutRoutine);

    protected override void WhenResized()
    {
        if (Image != null && isStretchedX && Measure())
            Show();
    }

    /// <summary>False while the layout has not given it a size.</summary>
    bool Measure()
    {
        if (Image == null)
            Image = (RectTransform)Transform;
        if (isStretchedX)
            width = ((RectTransform)Image.Parent).Size.X * (Image.AnchorMax.X - Image.AnchorMin.X);
        else if (width <= 0)
            width = Image.Size.X;
        if (width <= 0 && initTimeoutRoutine == null && SceneObject.ActiveInTree)
            initTimeoutRoutine = StartCoroutine(InitTimeout());
        return width > 0;
    }

    IEnumerator InitTimeout()
    {
        yield return null;
        initTimeoutRoutine = null;
        if (Measure())
            Show();
    }

    void Show()
    {
        var part = InvertSlider ? 1 - Value : Value;
        if (useSafeWidth)
            part = Math.Max(part, safeWidthPart);
        Image.SizeDelta = Image.SizeDelta with { X = isStretchedX ? (part - 1) * width : part * width };
    }
}
