namespace Vantor.SDK;

/// <summary>A view of one entry. It is computed from the entry's blocks on first use and then cached.</summary>
public abstract class PileAspect : IPileEntryContent
{
    public abstract PileEntry Entry { get; }

    /// <summary>Reads the data that it needs from the entry. Returns false if the entry does not fit.</summary>
    public abstract bool TryInitialize(PileEntry entry);

    /// <summary>The classes of blocks that it reads, and which entries must have them.</summary>
    public abstract IEnumerable<(Type DataType, DataRequirement Requirement)> GetUsedDataTypes();
}

public abstract class PileAspect<T> : PileAspect where T : PileAspect<T>, new()
{
    public static readonly T Default = new();
}
