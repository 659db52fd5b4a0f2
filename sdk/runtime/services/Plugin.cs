namespace Vantor.SDK;

/// <summary>Removes its object from builds for other platforms.</summary>
public class Plugin : SceneComponent
{
    [Stored, Description("left empty, all platforms")]
    List<PlatformType> platforms = [];

    protected override void WhenCreated()
    {
        if (platforms.Count == 0 || platforms.Contains(CurrentBundle.platform))
            return;
        SceneObject.SetActive(false);
        EngineObject.Destroy(SceneObject);
    }
}
