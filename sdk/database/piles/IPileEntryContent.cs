namespace Vantor.SDK;

/// <summary>Something that belongs to an entry of a pile: one of its blocks, or a view of it.</summary>
public interface IPileEntryContent
{
    PileEntry Entry { get; }
}
