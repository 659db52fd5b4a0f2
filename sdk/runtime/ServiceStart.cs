namespace Vantor.SDK;

/// <summary>Makes the object on which the services stand: it outlives all scenes.</summary>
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
