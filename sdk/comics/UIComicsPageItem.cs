namespace Vantor.SDK;

/// <summary>An item of a page that shows its object and others with it, and plays tweens.</summary>
public class UIComicsPageItem : SceneComponent, IComicsPageItem
{
    [Stored] StringLocale subtitlesTag = new();

    [Stored, Description("other objects that are shown with it")]
    SceneObject[] objects = [];

    [Stored] TweenBase[] tweeners = [];
    [Stored, Sound] string sound = "";

    public string SubtitlesTag => subtitlesTag.Tag;

    public void Show()
    {
        SceneObject.SetActive(true);
        Array.ForEach(objects, static shown => shown.SetActive(true));
        Array.ForEach(tweeners, static tweener => Rewind(tweener, true));
        Sound.Play(sound);
    }

    public void Hide()
    {
        Array.ForEach(tweeners, static tweener => Rewind(tweener, false));
        Array.ForEach(objects, static shown => shown.SetActive(false));
        SceneObject.SetActive(false);
    }

    internal static void Rewind(TweenBase tweener, bool play)
    {
        tweener.Enabled = false;
        tweener.ResetToBeginning();
        if (play)
            tweener.PlayForward();
    }
}
