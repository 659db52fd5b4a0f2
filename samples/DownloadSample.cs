/*
 * Downloads a scene and loads it on top of the current one. Visit starts the coroutine, which
 * keeps the loaded scene in a field so that Forget and WhenDestroyed can unload it. SwitchServer
 * and the speed act on ContentStore, whose settings are static.
 */
namespace Vantor.Samples;

/// <summary>Opens a scene that must be downloaded first, from a server that can be switched off.</summary>
public sealed class DownloadSample : SceneComponent
{
    [Stored] string scene;
    [Stored, Description("mode 0 while the server is reachable, mode 1 while it is not")] ModeSwitcher server;

    [Stored, Description("bytes per frame")] int speed;

    Scene shown;

    public void Visit() => StartCoroutine(LoadScene());

    public void Forget()
    {
        SceneStore.UnloadAsync(shown);
        AddressableDownloader.ClearDownloadedLabels();
        AddressableRuntimeExtensions.ClearAdressablesCache(scene);
    }

    public void SwitchServer()
    {
        ContentStore.IsServerReachable = !ContentStore.IsServerReachable;
        server.Mode = ContentStore.IsServerReachable ? 0 : 1;
    }

    protected override void WhenCreated() => ContentStore.BytesPerFrame = speed;

    protected override void WhenDestroyed() => SceneStore.UnloadAsync(shown);

    IEnumerator LoadScene()
    {
        var isRefused = false;
        yield return new AddressableDownloader(scene, false).SetAbortAction(() => isRefused = true);
        // The abort action has set the flag if the download was refused. A scene that is still
        // loaded is not loaded again, as that would overwrite the only handle for unloading it.
        if (!isRefused && !shown.IsLoaded)
            shown = SceneStore.LoadAsync($"samples/far/{scene}", additive: true).Scene;
    }
}
