namespace Vantor.Engine;

/// <summary>One object of a template with all that it uses laid together, ready to be built. Never changed once made.</summary>
sealed class ObjectPlan
{
    public required string Name { get; init; }

    /// <summary>The texts whose root this object is: paths written in them start here.</summary>
    public List<string> Texts { get; init; } = [];

    /// <summary>`rect`, `place`, `active`, `layer` and the like.</summary>
    public List<DataEntry> Words { get; init; } = [];
    public List<(Type Class, DataNode Fields)> Components { get; init; } = [];
    public List<ObjectPlan> Children { get; init; } = [];

    public DataNode? Word(string name)
    {
        foreach (var word in Words)
            if (word.Key == name)
                return word.Value;
        return null;
    }
}
