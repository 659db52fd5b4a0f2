namespace Vantor.SDK;

/// <summary>A panel or balloon of a picture story.</summary>
public interface IComicsPageItem
{
    /// <summary>The key of its subtitle, which may be blank.</summary>
    string SubtitlesTag { get; }

    void Show();
    void Hide();
}
