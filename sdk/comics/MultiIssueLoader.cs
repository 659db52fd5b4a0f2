/*
 * Makes several loaders act as one, so that a caller can await or release them together.
 */
namespace Vantor.SDK;

/// <summary>Runs several loaders side by side, the last one first.</summary>
public class MultiIssueLoader : SceneComponent, IComicsIssueLoader
{
    [Stored, Description("components that implement IComicsIssueLoader")] SceneComponent[] monoLoaders = [];

    /// <summary>
    /// Cast once, on first use. A component that does not implement the interface throws an
    /// InvalidCastException here.
    /// </summary>
    public IComicsIssueLoader[] Loaders => field ??= Array.ConvertAll(monoLoaders, static loader => (IComicsIssueLoader)loader);

    public Task LoadAsync()
    {
        var loads = new List<Task>();
        for (var i = Loaders.Length - 1; i >= 0; i--)
            loads.Add(Loaders[i].LoadAsync());
        // Completes only after the last load has ended, and fails if one of them failed.
        return Task.WhenAll(loads);
    }

    public void Release()
    {
        for (var i = Loaders.Length - 1; i >= 0; i--)
            Loaders[i].Release();
    }
}
