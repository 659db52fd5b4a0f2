namespace Vantor.SDK;

/// <summary>Fills the images of an issue when it opens, and empties them when it closes.</summary>
public interface IComicsIssueLoader
{
    Task LoadAsync();
    void Release();
}
