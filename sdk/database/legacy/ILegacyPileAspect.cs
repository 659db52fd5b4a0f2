namespace Vantor.SDK;

public interface ILegacyPileAspect : IPileEntryContent
{
    /// <summary>The full key of the entry.</summary>
    string Key { get; }
}
