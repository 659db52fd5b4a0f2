namespace Vantor.SDK;

/// <summary>Describes a fence that looks different from the front and from behind.</summary>
public class AreaBorderFence : AreaBorderBase
{
    public Sprite FenceFront, FenceBack;
    [Description("has no effect")] public float Gap = 1.5f;
}
