namespace Vantor.SDK;

/// <summary>Makes a scene switch wait until the atlas loaders have finished.</summary>
public class SceneAtlasLoaderAwaiter : PlayerSceneManager.Awaiter
{
    [Stored, Description("waits only for the loaders of the new scene")]
    bool loadedSceneOnly = true;

    public override IEnumerator AfterProfileLoad()
    {
        foreach (var loader in SceneObject.All<SceneAtlasLoader>())
            while (loader != null && loader.IsLoading && (!loadedSceneOnly || loader.SceneObject.Scene == PlayerSceneManager.ActiveScene))
                yield return null;
    }
}
