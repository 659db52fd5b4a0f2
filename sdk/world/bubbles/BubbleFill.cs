namespace Vantor.SDK;

/// <summary>A ring that fills up.</summary>
public class BubbleFill : Bubble
{
    [Stored] Image fill;

    /// <summary>From 0 to 1.</summary>
    public void Set(float progress) => fill.Fill = progress;
}
