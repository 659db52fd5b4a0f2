namespace Cloverfold.Pictures;

/// <summary>A picture and the pixel of it that lies on the object's position, from the upper left.</summary>
sealed record Drawn(SKBitmap Picture, Int2 Pivot);
