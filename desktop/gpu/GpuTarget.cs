namespace Cloverfold;

/// <summary>What belongs to a texture that is drawn into. One with samples is drawn into a buffer of its own, and copied from there.</summary>
sealed record GpuTarget(uint Frame, uint SampledFrame, uint SampledBuffer, int Width, int Height);
