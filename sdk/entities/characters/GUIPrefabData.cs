namespace Vantor.SDK;

/// <summary>Gives a database entry a template that shows it in the interface.</summary>
public class GUIPrefabData : IDatabaseComponent
{
    [Stored] SceneObject guiPrefab;

    public SceneObject GUIPrefab
    {
        get => guiPrefab;
        set => guiPrefab = value;
    }
}
