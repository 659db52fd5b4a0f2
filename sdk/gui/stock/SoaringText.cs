using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>
/// The short text that floats over everything and tells why something did not happen. There is one; a new message takes the place of the
/// last. The player's next touch, or any window that opens, ends it early.
/// </summary>
public class SoaringText : SceneComponent
{
    const string needLevelKey = "Level_needed";

    /// <summary>The one created last.</summary>
    public static SoaringText instance { get; private set; }

    [Stored] Text text;

    [Stored, Description("fades the text, and shrinks it away")]
    ColorTween colorTweener;
    [Stored] ScaleTween scaleTweener;

    [Stored] float fadeTime = 1;

    [Stored, Description("where a message lies that belongs to nothing in particular")]
    Vector3 defaultPosition;
    [Stored] float defaultWidth = 800;

    public delegate void HideMessage();

    /// <summary>A message is gone.</summary>
    public event HideMessage hideMessage;

    public bool IsActive => text.SceneObject.ActiveSelf;

    public static void Show(string text, float duration)
    {
        if (instance != null)
            instance.Init(text, duration, null);
    }

    /// <summary>Tells which level is needed.</summary>
    public static void Show(int level, float duration)
    {
        if (instance != null)
            instance.Init(level, duration);
    }

    /// <summary>Shows it right above an element.</summary>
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

    public void Init(string text, float duration) => Init(text, duration, null);

    public void Init(int level, float duration) => Init(Language.Get(needLevelKey, [level.ToString()]), duration, null);

    /// <summary>Shows the text of a key.</summary>
    public void InitTag(string tag) => Init(Language.Get(tag), 2.5f, null);

    public virtual void Init(string text, float duration, RectTransform element)
    {
        GameCamera.OnPreClick -= Touched;
        GameCamera.OnPreClick += Touched;
        var area = this.text.Area;
        if (element == null)
        {
            AdjustSize(area, defaultWidth);
            area.LocalPosition = defaultPosition;
        }
        else
        {
            AdjustSize(area, defaultWidth * 0.5f);
            area.Position = element.Position;
            area.LocalPosition += new Vector3(element.Size * (new Vector2(0.5f, 1) - element.Pivot) + new Vector2(0, 20), 0);
        }
        this.text.SceneObject.SetActive(true);
        area.LocalScale = Vector3.One;
        this.text.Color = Color.White;
        this.text.text = text;
        scaleTweener.ResetToBeginning();
        colorTweener.ResetToBeginning();
        scaleTweener.Enabled = colorTweener.Enabled = false;
        StopAllCoroutines();
        StartCoroutine(WaitAndFade(duration - 0.75f * fadeTime));
    }

    /// <summary>Other words, for as long as the first ones.</summary>
    public void UpdateText(string pText, float duration) => text.text = pText;

    public virtual void Deinit()
    {
        hideMessage?.Invoke();
        text.SceneObject.SetActive(false);
        scaleTweener.Enabled = colorTweener.Enabled = false;
        StopAllCoroutines();
    }

    /// <summary>Gives a rectangle a width; its pivot stays in place.</summary>
    public static void AdjustSize(RectTransform rect, float width) => rect.SetSize(0, width);

    protected override void WhenCreated() => instance = this;

    protected override void WhenEnabled()
    {
        Messages.OnMessageShowRequested += Init;
        Messages.OnMessageHideRequested += Hide;
        GUIManager.OnWindowOpened += HideFor;
    }

    protected override void WhenDisabled()
    {
        Messages.OnMessageShowRequested -= Init;
        Messages.OnMessageHideRequested -= Hide;
        GUIManager.OnWindowOpened -= HideFor;
        GameCamera.OnPreClick -= Touched;
    }

    static void HideFor(WindowBase _) => Hide();

    IEnumerator WaitAndFade(float delay)
    {
        yield return Yield.Seconds(delay);
        Fade();
    }

    void Touched(bool _)
    {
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
