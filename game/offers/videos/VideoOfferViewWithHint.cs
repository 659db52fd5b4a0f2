namespace Vantor.Game;

/// <summary>A video offer whose description is in the item hint, behind a question mark.</summary>
public class VideoOfferViewWithHint : VideoOfferViewController
{
    [Stored, Description("where the hint points; left out, the view itself")]
    Transform hintTarget;

    [Stored] Button faqButton;

    int currentPool;

    public override void SetTextInfo(int pool, int used)
    {
        SetTitle(pool, used);
        currentPool = pool;
    }

    public void ShowHint()
    {
        if (!string.IsNullOrEmpty(descriptionText))
            OpenHint(Language.Get(descriptionText, $"{currentPool}"), hintTarget != null ? hintTarget : Transform);
    }

    protected virtual void OpenHint(string description, Transform target) =>
        GUIManager.Instance.GetWindow<UIItemHint>().Init(null, description, null, target);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        faqButton.Clicks.Add(ShowHint);
    }
}
