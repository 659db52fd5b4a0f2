namespace Vantor.SDK;

/// <summary>The characters that dialogues and windows can show. A scene has one of these.</summary>
public class CharacterPrefabs : SceneComponent
{
    static CharacterPrefabs instance;

    public Character[] Prefabs = [];

    public static CharacterPrefabs Instance => instance != null ? instance : instance = SceneObject.First<CharacterPrefabs>();

    public string[] GetNames() => Array.ConvertAll(Prefabs, static row => row.Name);

    public string[] GetNamesWithNull() => ["Default", .. GetNames()];

    /// <summary>The animated template of the last character with that name, or null.</summary>
    public SceneObject GetByName(string name) => Array.FindLast(Prefabs, row => row.Name == name) is { } found ? found.Prefab : null;

    public Character GetCharacter(string name) => Array.Find(Prefabs, row => row.Name == name);

    public Character GetCharacter(EntityData entity) => Array.Find(Prefabs, row => row.Entity == entity);

    public Character GetCharacter(SceneObject prefab) => Array.Find(Prefabs, row => row.Prefab == prefab || row.StaticPrefab == prefab);

    public EntityData GetFromPrefab(SceneObject prefab) => GetCharacter(prefab) is { } found ? found.Entity : null;

    protected override void WhenEnabled() => instance = this;

    public class Character
    {
        public string Name = "";
        public EntityData Entity;

        [Description("the still view")]
        public SceneObject StaticPrefab;

        [Description("the animated view")]
        public SceneObject Prefab;

        public override string ToString() => Name;
    }

    /// <summary>Says which character to show, and how.</summary>
    public class DisplayCharacter(EntityData entity)
    {
        public EntityData Entity = entity;
        [Description("shows the character's StaticPrefab instead of its Prefab")] public bool IsStaticPrefab;
        public string Animation = "Static";

        public DisplayCharacter() : this(null) { }

        /// <summary>Null when the scene has no such character.</summary>
        public SceneObject GetPrefab()
        {
            if (Entity == null || Instance == null || Array.FindLast(Instance.Prefabs, row => row.Entity == Entity) is not { } found)
                return null;
            return IsStaticPrefab ? found.StaticPrefab : found.Prefab;
        }
    }
}
