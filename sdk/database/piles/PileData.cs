namespace Vantor.SDK;

/// <summary>One block of an entry of a pile. A new kind is a class with its fields.</summary>
public abstract class PileData : IDatabaseComponent, IPileEntryContent
{
    /// <summary>The entry that it belongs to, or the first one if several share it.</summary>
    public virtual PileEntry Entry { get; internal set; }

    public Pile Owner => Entry?.Owner;

    /// <summary>Called once, when its pile registers.</summary>
    public virtual void Init(PileEntry entry) { }

    public override string ToString() => Entry == null ? GetType().Name : $"{Entry.Name} ({GetType().Name})";
}
