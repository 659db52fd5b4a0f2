namespace Vantor.SDK;

/// <summary>Tells <see cref="MobPrefabPool"/> how to fit a character into a window.</summary>
public class UnitAppearanceConfig : SceneComponent
{
    [Description("a copy in a window is scaled so that this height becomes 1")]
    public float Height = 1;

    [Description("a copy in a window is not mirrored")]
    public bool IsInvertedHorizontal;
}
