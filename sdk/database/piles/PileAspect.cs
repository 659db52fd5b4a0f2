namespace Vantor.SDK;

/// <summary>A view of one entry, worked out from its blocks when it is first asked for and remembered.</summary>
public abstract class PileAspect : IPileEntryContent
{
    public abstract PileEntry Entry { get; }

    /// <summary>Takes what it needs from the entry; false when the entry does not fit.</summary>
    public abstract bool TryInitialize(PileEntry entry);

    /// <summary>The classes of blocks that it reads, and which entries must have them.</summary>
    public abstract IEnumerable<(Type DataType, DataRequirement Requirement)> GetUsedDataTypes();
}

public abstract class PileAspect<T> : PileAspect where T : PileAspect<T>, new()
{
    public static readonly T Default = new();
}
