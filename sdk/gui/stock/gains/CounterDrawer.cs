namespace Vantor.SDK;

/// <summary>Slides a counter into its row while its amount changes. A closed drawer takes no room, and one that opens joins the end of the row.</summary>
public class CounterDrawer : SceneComponent
{
    /// <summary>How long a counter stays after the last item has arrived.</summary>
    public const float LingerSeconds = 2.5f;

    const float SlideSeconds = 0.2f, SlideDistance = 36;

    [Stored, Description("the child that slides and fades; it is inactive in the data")] CanvasFade content;
    [Stored, Description("has IgnoreLayout, and is enabled while the drawer is closed")] LayoutItem outOfLayout;
    [Stored, Description("the drawer opens while items fly to or from this counter; left out, code opens it")] ResourceIndicator indicator;
    [Stored, UIPart, Description("the drawer stays open while this part of the main interface is visible")] string part = "";

    Coroutine closing;
    MotionHandle slide;
    float openness;

    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value && !content.SceneObject.ActiveSelf)
                Transform.SiblingIndex = Transform.Parent.ChildCount - 1;
            slide.Kill();
            ShowOpenness(openness);
            slide = Motion.Value(this, openness, value ? 1 : 0, SlideSeconds, ShowOpenness);
        }
    }

    bool IsHeldOpen => part.Length > 0 && !GUIManager.IsUIHidden(part);

    protected override void WhenStarted()
    {
        GUIManager.OnUIVisibilityChanged += OnPartChanged;
        if (indicator != null)
        {
            indicator.OnAnimationBegin += Open;
            indicator.OnAllAnimationsFinished += CloseLater;
        }
        if (IsHeldOpen)
            Open();
    }

    protected override void WhenDestroyed() => GUIManager.OnUIVisibilityChanged -= OnPartChanged;

    void Open()
    {
        this.StopCoroutine(ref closing);
        IsOpen = true;
    }

    void CloseLater()
    {
        this.StopCoroutine(ref closing);
        closing = this.CallTimeout(() => IsOpen = IsHeldOpen, LingerSeconds);
    }

    void OnPartChanged(string name, bool isVisible)
    {
        if (name == part)
            IsOpen = isVisible;
    }

    void ShowOpenness(float value)
    {
        openness = value;
        var isSeen = IsOpen || value > 0;
        content.SceneObject.SetActive(isSeen);
        outOfLayout.Enabled = !isSeen;
        content.Alpha = value;
        ((RectTransform)content.Transform).AnchoredPosition = new Vector2(0, SlideDistance * (1 - value) * (1 - value));
    }
}
