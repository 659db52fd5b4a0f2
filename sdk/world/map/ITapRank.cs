namespace Vantor.SDK;

/// <summary>A map object, or its entity, that knows its <see cref="SDK.TapRank"/>. All others have the usual one.</summary>
public interface ITapRank
{
    TapRank TapRank { get; }
}
