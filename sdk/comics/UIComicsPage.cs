namespace Vantor.SDK;

/// <summary>A page of a picture story. Its items appear one by one, each with its subtitle.</summary>
public class UIComicsPage : SceneComponent
{
    [Stored] Text subtitles;

    [Stored, MayBeLeftOut, Description("holds the subtitle, and is hidden while there is none")]
    SceneObject subtitlesParent;

    [Stored, Description("plays for every new subtitle")]
    TweenBase subtitlesTweener;

    [Stored, Description("the items in their order")]
    IComicsPageItem[] monoItems = [];

    [Stored, Description("its animators stand still as soon as another page lies over this one")]
    SceneObject stage;

    byte nextIndex;

    public void Show()
    {
        SetMoving(true);
        SceneObject.SetActive(true);
        TryNext();
    }

    public void Hide()
    {
        SetSubtitles(null);
        foreach (var item in monoItems)
            item.Hide();
        SceneObject.SetActive(false);
        nextIndex = 0;
    }

    public void SetMoving(bool moves)
    {
        if (stage == null)
            return;
        foreach (var animator in stage.GetAllBelow<Animator>(true))
            animator.Enabled = moves;
    }

    /// <summary>Shows the next item. Returns false when all are shown.</summary>
    public bool TryNext()
    {
        if (nextIndex >= monoItems.Length)
            return false;
        var item = monoItems[nextIndex++];
        item.Show();
        SetSubtitles(item.SubtitlesTag);
        return true;
    }

    public void SetSubtitles(string tag)
    {
        if (subtitles == null)
            return;
        var hasText = !string.IsNullOrWhiteSpace(tag);
        subtitlesParent.SetActive(hasText);
        subtitles.text = hasText ? tag.Localize() : "";
        if (subtitlesTweener != null)
            UIComicsPageItem.Rewind(subtitlesTweener, hasText);
    }
}
