namespace Vantor.SDK;

/// <summary>
/// The short message over the interface that tells why something did not happen. A new message replaces the last one. The player's next
/// touch, or any window that opens, ends it early.
/// </summary>
public class SoaringText : SceneComponent
{
    public delegate void HideMessage();

    const string needLevelKey = "Level_needed", needLevelForKey = "Level_needed_for";

    [Stored] Text text;

    [Description("holds the text and its plate, and is what is placed, shown and hidden; the text itself when none is set")]
    [Stored] RectTransform panel;

    [Description("fades the message out")]
    [Stored] TweenBase colorTweener;

    [Description("shrinks the message; its end hides it")]
    [Stored] ScaleTween scaleTweener;

    [Stored] float fadeTime = 1;

    [Description("where a message stands that is not anchored to an element")]
    [Stored] Vector3 defaultPosition;
    [Stored] float defaultWidth = 800;

    int shownInFrame;

    /// <summary>Raised each time the message is hidden.</summary>
    public event HideMessage hideMessage;

    /// <summary>The most recently created instance.</summary>
    public static SoaringText instance { get; private set; }

    public bool IsActive => Panel.SceneObject.ActiveSelf;

    RectTransform Panel => panel != null ? panel : text.Area;

    /// <summary>The buttons over a carried object stay free, and so does the arrow at a thing that is shown.</summary>
    Vector3 FreePosition
    {
        get
        {
            var fromMiddle = 0.37f * ((RectTransform)Panel.Parent).Size.Y;
            if (Map.DraggedObject is { } carried)
                return defaultPosition with { Y = GameCamera.Camera.WorldToViewport(carried.transform.Position).Y < 0.5f ? fromMiddle : -fromMiddle };
            return ExShow.Shown == null ? defaultPosition : defaultPosition with { Y = -fromMiddle };
        }
    }

    public static void Show(string text, float duration) => ShowAnchored(text, duration, null);

    /// <summary>Tells which level is needed.</summary>
    /// <param name="thing">The name of what needs it.</param>
    public static void Show(int level, float duration, string thing = null)
    {
        if (instance != null)
            instance.Init(level, duration, thing);
    }

    /// <summary>Shows the message right above an element.</summary>
    public static void ShowAnchored(string text, float duration, RectTransform element)
    {
        if (instance != null)
            instance.Init(text, duration, element);
    }

    public static void Hide()
    {
        if (instance != null)
            instance.Deinit();
    }

    /// <summary>Gives a rectangle a width; its pivot stays in place.</summary>
    public static void AdjustSize(RectTransform rect, float width) => rect.SetSize(0, width);

    public void Init(string text, float duration) => Init(text, duration, null);

    public void Init(int level, float duration, string thing = null) =>
        Init(thing == null ? Language.Get(needLevelKey, [level.ToString()]) : Language.Get(needLevelForKey, [level.ToString(), thing]), duration, null);

    /// <summary>Shows the localised text of a key.</summary>
    public void InitTag(string tag) => Init(tag.Localize(), 2.5f, null);

    public virtual void Init(string text, float duration, RectTransform element)
    {
        GameCamera.OnPreClick -= Touched;
        GameCamera.OnPreClick += Touched;
        shownInFrame = FrameTime.Count;
        var area = Panel;
        if (element == null)
        {
            AdjustSize(area, defaultWidth);
            area.LocalPosition = FreePosition;
        }
        else
        {
            AdjustSize(area, defaultWidth * 0.5f);
            area.Position = element.Position;
            area.LocalPosition += new Vector3(element.Size * (new Vector2(0.5f, 1) - element.Pivot) + new Vector2(0, 20), 0);
        }
        area.SceneObject.SetActive(true);
        area.LocalScale = Vector3.One;
        this.text.Color = Color.White;
        this.text.text = text;
        scaleTweener.ResetToBeginning();
        colorTweener.ResetToBeginning();
        scaleTweener.Enabled = colorTweener.Enabled = false;
        KeepReadable();
        StopAllCoroutines();
        this.CallTimeout(Fade, duration - 0.75f * fadeTime);
    }

    /// <summary>Replaces the words and leaves the timing alone.</summary>
    public void UpdateText(string pText, float duration) => text.text = pText;

    public virtual void Deinit()
    {
        hideMessage?.Invoke();
        Panel.SceneObject.SetActive(false);
        scaleTweener.Enabled = colorTweener.Enabled = false;
        StopAllCoroutines();
    }

    protected override void WhenCreated() => instance = this;

    protected override void WhenEnabled()
    {
        Messages.OnMessageShowRequested += Init;
        Messages.OnMessageHideRequested += Hide;
        GUIManager.OnWindowOpened += WindowOpened;
    }

    protected override void WhenDisabled()
    {
        Messages.OnMessageShowRequested -= Init;
        Messages.OnMessageHideRequested -= Hide;
        GUIManager.OnWindowOpened -= WindowOpened;
        GameCamera.OnPreClick -= Touched;
    }

    /// <summary>Keeps the plate on the screen and off the texts of open windows.</summary>
    protected void KeepReadable()
    {
        if (panel != null)
            MessagePlacement.Adjust(panel, (RectTransform)text.Transform.Parent);
    }

    static void WindowOpened(WindowBase window) => Hide();

    void Touched(bool clicksAllowed)
    {
        // The press that the message answers must not end it.
        if (FrameTime.Count == shownInFrame)
            return;
        StopAllCoroutines();
        this.CallTimeout(Fade, 0.1f);
    }

    void Fade()
    {
        GameCamera.OnPreClick -= Touched;
        StopAllCoroutines();
        scaleTweener.SetFinished(Hide);
        scaleTweener.Duration = colorTweener.Duration = fadeTime;
        scaleTweener.ResetToBeginning();
        colorTweener.ResetToBeginning();
        colorTweener.PlayForward();
        scaleTweener.PlayForward();
    }
}
