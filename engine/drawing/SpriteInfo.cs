namespace Vantor.Engine;

/// <summary>What is known of a sprite without its pixels. Lengths are in pixels.</summary>
sealed record SpriteInfo(string Name, Int2 Size, Vector2 Pivot, float PixelsPerUnit, Vector4 Border, int Frames = 1);
