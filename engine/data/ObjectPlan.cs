namespace Vantor.Engine;

/// <summary>One object of a template, merged with everything it uses and ready to be built. It is immutable.</summary>
sealed class ObjectPlan
{
    // Shared empty lists, so that an object without these parts allocates nothing.
    static readonly List<string> noTexts = [];
    static readonly List<DataEntry> noWords = [];
    static readonly List<(Type, DataNode)> noComponents = [];
    static readonly List<ObjectPlan> noChildren = [];

    public required string Name { get; init; }

    /// <summary>The texts that have this object as their root. Paths in those texts start here.</summary>
    public List<string> Texts { get; init; } = noTexts;

    /// <summary>`rect`, `place`, `active`, `layer` and the like.</summary>
    public List<DataEntry> Words { get; init; } = noWords;
    public List<(Type Class, DataNode Fields)> Components { get; init; } = noComponents;
    public List<ObjectPlan> Children { get; init; } = noChildren;

    public DataNode? Word(string name)
    {
        foreach (var word in Words)
            if (word.Key == name)
                return word.Value;
        return null;
    }
}
