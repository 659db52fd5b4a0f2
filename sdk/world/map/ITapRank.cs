namespace Vantor.SDK;

/// <summary>A map object that knows its <see cref="SDK.TapRank"/>. All others have the usual one.</summary>
public interface ITapRank
{
    TapRank TapRank { get; }
}
