namespace Vantor.SDK;

/// <summary>Creates the object that holds the services. It outlives all scenes.</summary>
static class ServiceStart
{
    [AtStart(StartPhase.BeforeFirstScene, -500)]
    static void Init()
    {
        var services = AssetStore.Load<SceneObject>("services");
        if (services != null)
            services.Clone(null).KeepAcrossScenes();
    }
}
