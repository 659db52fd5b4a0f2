namespace Vantor.SDK;

/// <summary>Loads further scenes beside its own.</summary>
public class SceneAddLoader : SceneComponent
{
    public LoadInfo[] Scenes = [];

    protected override void WhenCreated()
    {
        foreach (var info in Scenes)
            if (SceneStore.Find(info.Name).IsLoaded)
                continue;
            else if (info.IsAsync)
                SceneStore.LoadAsync(info.Name, additive: true);
            else
                SceneStore.Load(info.Name, additive: true);
    }

    protected override void WhenDestroyed()
    {
        foreach (var info in Scenes)
            if (info.AutoUnload && SceneStore.Find(info.Name) is { IsValid: true, IsLoaded: true } scene)
                SceneStore.UnloadAsync(scene);
    }

    public class LoadInfo
    {
        public string Name = "";

        [Description("loads in a later frame")]
        public bool IsAsync;

        [Description("unloads the scenes together with this component")]
        public bool AutoUnload;
    }
}
