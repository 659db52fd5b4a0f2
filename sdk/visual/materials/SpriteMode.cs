namespace Vantor.SDK;

/// <summary>Variants between which <see cref="Materials"/> are swapped.</summary>
public enum SpriteMode
{
    Normal,
    Additive,
    Grayscale,
}
