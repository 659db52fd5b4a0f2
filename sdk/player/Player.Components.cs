namespace Vantor.SDK;

/// <summary>The saved components, each on a child object named like it.</summary>
public partial class Player
{
    static readonly List<Type> Serializers = ScriptInfo.Get(typeof(PlayerStoredBase), false, false, true).Subtypes;
    static readonly List<Type> SerializersForced =
        Serializers.FindAll(type => !type.IsDefined(typeof(PlayerStoredOptionalAttribute), inherit: false));

    readonly Dictionary<string, Transform> folders = [];
    // The components by their class and all its base classes. It is null until the first lookup and after each change.
    Dictionary<Type, PlayerStoredBase> componentsCached;

    /// <summary>In the order of their objects.</summary>
    public List<PlayerStoredBase> Components { get; } = [];

    /// <summary>The component of that class, or of one derived from it; null when there is none.</summary>
    public PlayerStoredBase GetComponent(Type type)
    {
        componentsCached ??= IndexComponents();
        return componentsCached.GetValueOrDefault(type);
    }

    public T GetComponent<T>() => (T)(object)GetComponent(typeof(T));

    /// <summary>Returns the component of that class. If there is none, creates it when asked to and otherwise returns null.</summary>
    public PlayerStoredBase AddComponent(Type type, bool forceCreate)
    {
        if (type == null || type.IsAbstract)
            return null;
        var folder = GetFolder(PlayerStoredBase.NameOf(type, nameof(PlayerStoredBase.NameFull)), forceCreate);
        if (folder == null)
            return null;
        var component = (PlayerStoredBase)folder.SceneObject.Get(type);
        if (component == null && forceCreate)
            component = (PlayerStoredBase)folder.SceneObject.Add(type);
        if (component == null)
            return null;
        component.Player = this;
        Components.AddOnce(component);
        componentsCached = null;
        return component;
    }

    public T AddComponent<T>(bool forceCreate) where T : PlayerStoredBase => (T)AddComponent(typeof(T), forceCreate);

    public void RemoveComponent(Type type)
    {
        Components.Remove(GetComponent(type));
        componentsCached = null;
        RemoveFolder(PlayerStoredBase.NameOf(type, nameof(PlayerStoredBase.NameFull)));
    }

    /// <summary>Removes what no longer belongs to the game and makes what is missing.</summary>
    public void CheckComponents()
    {
        for (var i = 0; i < Components.Count;)
            if (Serializers.Contains(Components[i].GetType()))
                i++;
            else
                RemoveComponent(Components[i].GetType());
        foreach (var type in SerializersForced)
            AddComponent(type, forceCreate: true);
    }

    /// <summary>Returns the child object of that name. If there is none, creates it when asked to and otherwise returns null.</summary>
    public Transform GetFolder(string name, bool forceCreate)
    {
        if (folders.TryGetValue(name, out var folder))
            return folder;
        folder = Transform.Find(name);
        if (folder == null)
        {
            if (!forceCreate)
                return null;
            folder = new SceneObject(name).Transform;
            folder.SetParent(Transform, keepWorld: false);
        }
        return folders[name] = folder;
    }

    public void RemoveFolder(string name)
    {
        DestroyNow(GetFolder(name, forceCreate: true).SceneObject);
        folders.Remove(name);
    }

    /// <summary>Returns a component's documents in a profile: one shared by all scenes, with no scene name, and one for each scene.</summary>
    public static IEnumerable<(JsonObject Data, string Scene)> GetComponentData(PlayerStoredBase component, Dictionary<string, string> profile,
        bool includeGlobal, bool includeScene)
    {
        if (component == null || profile == null)
            yield break;
        var key = component.GetNameShort();
        var prefix = key + "_";
        foreach (var (name, text) in profile)
        {
            var isScene = name.StartsWith(prefix, StringComparison.Ordinal);
            if ((isScene ? includeScene : includeGlobal && name == key) && TryParse(text, out var data))
                yield return (data, isScene ? name[prefix.Length..] : null);
        }
    }

    /// <summary>False for a text that holds no document.</summary>
    internal static bool TryParse(string text, out JsonObject data)
    {
        try
        {
            data = string.IsNullOrWhiteSpace(text) ? null : JsonObject.FromJson(text);
        }
        catch (FormatException)
        {
            data = null;
        }
        return data != null;
    }

    void RebuildComponents()
    {
        CheckComponents();
        Components.Clear();
        componentsCached = null;
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).SceneObject.Get<PlayerStoredBase>() is var component && component != null)
            {
                component.Player = this;
                Components.Add(component);
            }
    }

    Dictionary<Type, PlayerStoredBase> IndexComponents()
    {
        var index = new Dictionary<Type, PlayerStoredBase>();
        foreach (var component in Components)
            for (var type = component.GetType(); type != typeof(PlayerStoredBase); type = type.BaseType)
                if (!type.IsGenericType)
                    index[type] = component;
        return index;
    }
}
