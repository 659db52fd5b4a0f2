namespace Vantor.Engine;

/// <summary>A moment in a clip or track of a timeline.</summary>
/// <param name="Time">Seconds since the start of the clip or timeline.</param>
/// <param name="Duration">Its length in seconds.</param>
/// <param name="Weight">The clip's share, 0 to 1.</param>
/// <param name="Inputs">For a track: all its clips, in their order.</param>
public readonly record struct TrackFrame(float Time, float Duration, float Weight, IReadOnlyList<TrackInput> Inputs);
