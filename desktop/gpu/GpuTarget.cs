namespace Cloverfold;

/// <summary>The GPU objects of a render target. A multisampled target is drawn into its own buffer and then copied to the texture.</summary>
sealed record GpuTarget(uint Frame, uint SampledFrame, uint SampledBuffer, int Width, int Height);
