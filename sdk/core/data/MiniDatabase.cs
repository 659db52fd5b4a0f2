namespace Vantor.SDK;

/// <summary>A component that holds a short list of records with numbers, such as the styles of buttons.</summary>
public abstract class MiniDatabase : SceneComponent
{
    /// <summary>The first active one of that class, or null.</summary>
    public static MiniDatabase GetInstance(Type type) => SceneObject.All<MiniDatabase>().Find(type.IsInstanceOfType);
}

public abstract class MiniDatabase<T> : MiniDatabase where T : MiniDatabaseSettings, new()
{
    [Stored, Description("the highest Index of a record")] int maxID = -1;
    [Description("the records")] public List<T> AllSettings = [];
    T[] OrderedSettings;

    /// <summary>The most recently created instance.</summary>
    public static MiniDatabase<T> Instance { get; private set; }

    /// <summary>The highest index in use, or -1.</summary>
    public int MaxID => maxID;

    /// <summary>Null when no record has the number.</summary>
    public T this[int _index] => OrderedSettings.Get(_index);

    /// <summary>The first record of that name, or null.</summary>
    public T this[string _name] => AllSettings.Find(record => record?.Name == _name);

    protected override void WhenCreated()
    {
        Instance = this;
        foreach (var record in AllSettings)
            maxID = Math.Max(maxID, record?.Index ?? -1);
        OrderedSettings = new T[maxID + 1];
        // The loop runs backwards, so that the earlier record wins when two have the same number.
        for (var i = AllSettings.Count - 1; i >= 0; i--)
        {
            if (AllSettings[i]?.Index >= 0)
                OrderedSettings[AllSettings[i].Index] = AllSettings[i];
            else
                EngineLog.Error($"{GetType().Name} has an empty record, or one with a negative Index, at place {i}.", this);
        }
    }
}
