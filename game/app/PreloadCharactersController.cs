namespace Vantor.Game;

/// <summary>Creates each character's figure once, so that none is slow to appear in play, and then switches itself off.</summary>
public class PreloadCharactersController : SceneComponent
{
    public MobPrefabPool pool;
    public SceneObject[] list = [];

    protected override void WhenEnabled()
    {
        foreach (var template in list)
            pool.Init(template);
        SceneObject.SetActive(false);
        Enabled = false;
    }
}
