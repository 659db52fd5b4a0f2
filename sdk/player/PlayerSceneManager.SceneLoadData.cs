namespace Vantor.SDK;

public partial class PlayerSceneManager
{
    /// <summary>A scene that the manager can load: by name, or from downloadable content by address.</summary>
    public class SceneLoadData
    {
        public string Name = "";

        [Description("empty for a scene that comes with the game")]
        public string Address = "";

        /// <summary>Holds the content of a scene loaded by address.</summary>
        [NonSerialized] public ContentOperation<Scene> SceneInstance;

        /// <summary>Invalid while it is not loaded.</summary>
        [NonSerialized] public Scene Scene;

        public bool IsAddressable => !string.IsNullOrEmpty(Address);
        public bool IsLoaded => Scene.IsValid && Scene.IsLoaded;

        public IEnumerator Load(bool async)
        {
            if (IsAddressable)
            {
                SceneInstance = ContentStore.LoadScene(Address);
                yield return SceneInstance;
                Scene = SceneInstance.Result;
                yield break;
            }
            if (async)
                yield return SceneStore.LoadAsync(Name, additive: true);
            else
                SceneStore.Load(Name, additive: true);
            Scene = SceneStore.Find(Name);
        }

        public IEnumerator Unload()
        {
            yield return IsAddressable && SceneInstance.IsValid ? ContentStore.UnloadScene(SceneInstance) : SceneStore.UnloadAsync(ActiveScene);
            SceneInstance = default;
            Scene = default;
        }
    }
}
