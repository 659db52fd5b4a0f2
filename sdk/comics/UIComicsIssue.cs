namespace Vantor.SDK;

/// <summary>One picture story. Each page opens on top of the earlier ones.</summary>
public class UIComicsIssue : SceneComponent
{
    [Stored, Description("the name by which lessons ask for it")]
    string title = "";

    [Stored, Description("optional; loads the pictures only while the issue is open")]
    SceneComponent monoLoader;

    [Stored] UIComicsPage[] pages = [];

    byte nextIndex;
    UIComicsPage currentPage;

    public string Title => title;
    public IComicsIssueLoader Loader => monoLoader != null ? (IComicsIssueLoader)monoLoader : null;

    public Task LoadAsync() => Loader?.LoadAsync() ?? Task.CompletedTask;

    public void Release() => Loader?.Release();

    public void Show()
    {
        SceneObject.SetActive(true);
        TryNext();
    }

    public void Hide()
    {
        foreach (var page in pages)
            page.Hide();
        SceneObject.SetActive(false);
        (currentPage, nextIndex) = (null, 0);
    }

    /// <summary>Shows the next item or page. Returns false at the end.</summary>
    public bool TryNext()
    {
        if (currentPage != null && currentPage.TryNext())
            return true;
        if (nextIndex >= pages.Length)
            return false;
        if (currentPage != null)
            currentPage.SetMoving(false);
        currentPage = pages[nextIndex++];
        currentPage.Show();
        return true;
    }
}
