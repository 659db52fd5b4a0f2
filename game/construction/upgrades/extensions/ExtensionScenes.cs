namespace Vantor.Game;

static class ExtensionScenes
{
    /// <summary>The name of the scene that is played, also when it was opened without the scene manager.</summary>
    public static string Active => (PlayerSceneManager.ActiveSceneData != null ? PlayerSceneManager.ActiveScene : SceneStore.Active).Name;
}
