namespace Vantor.SDK;

/// <summary>Draws an image with the sprite's own outline in place of a rectangle.</summary>
public class TightImage : SceneComponent
{
    [Stored, MayBeLeftOut] Image spriteHolder;

    protected override void WhenEnabled() => spriteHolder.TightMesh = true;
}
