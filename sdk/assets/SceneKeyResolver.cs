namespace Vantor.SDK;

/// <summary>Resolves the name of a scene to the content that holds it.</summary>
public class SceneKeyResolver : DataAsset, IAddressableKeyResolver
{
    [Stored] SceneLabel[] sceneLabels = [];
    Dictionary<string, ContentLabel> sceneTolabel;

    public void Initialize()
    {
        sceneTolabel = [];
        foreach (var entry in sceneLabels)
            foreach (var scene in entry.Scenes)
                if (!sceneTolabel.TryAdd(scene, entry.Label))
                    EngineLog.Error($"The scene '{scene}' has two labels; '{entry.Label}' is ignored.", this);
    }

    public IContentKey Resolve(object asset) => asset is string { Length: > 0 } scene ? sceneTolabel.GetOrDefault(scene) : null;

    public bool TryResolve(object asset, out IContentKey key) => (key = Resolve(asset)) != null;

    public class SceneLabel
    {
        [Stored, Description("the label of the content that holds the scenes")]
        ContentLabel label = new();

        [Stored, Description("names of scenes")]
        string[] scenes = [];

        public ContentLabel Label => label;
        public IReadOnlyList<string> Scenes => scenes;
    }
}
