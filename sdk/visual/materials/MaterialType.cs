namespace Vantor.SDK;

/// <summary>The special materials of the game. Stored by number. "Post" ones are drawn after all else of their canvas.</summary>
public enum MaterialType : byte
{
    Noone,
    Grayscale,
    GrayscalePost,
    Additive,
    Sprite,
    SpriteDefault,
    UINormal,
    UIAdditive,
    UIPostDraw,
    UIPostDrawAdditive,
    Ice,
    UINormalMasked,
    UIPostMasked,
    Premultiplied,
    UISilhuette,
    GrayscaleLight,
}
