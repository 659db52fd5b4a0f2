namespace Vantor.SDK;

/// <summary>Takes the player to another scene. A graph that belongs to the present scene ends when that scene is unloaded.</summary>
public class SceneGoTo : GraphAction
{
    public GraphValue<string> Scene = new();
    public bool Async = true;

    protected override void OnExecute()
    {
        if (PlayerSceneManager.ActiveScene.Name == Scene.Value)
            End(true);
        else
            StartCoroutine(Load(Scene.Value));
    }

    IEnumerator Load(string sceneName)
    {
        yield return PlayerSceneManager.Load(sceneName, Async);
        End(PlayerSceneManager.ActiveScene.Name == sceneName);
    }
}
