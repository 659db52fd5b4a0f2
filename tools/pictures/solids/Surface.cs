namespace Cloverfold.Pictures;

/// <summary>How a part looks: colours in linear light, a pattern, and how it takes light and lines.</summary>
sealed class Surface
{
    public Vector3 Color = Vector3.One, SecondColor = Vector3.One;
    public string Pattern = "";
    public float PatternScale = 1;

    /// <summary>Strength of the lines around it.</summary>
    public float Line = 1;

    public float Gloss, Glow;

    /// <summary>Metal mirrors the light and dark of a room.</summary>
    public bool IsMetal;

    /// <summary>The walls of a room throw no shadow, or no light would get in.</summary>
    public bool CastsShadow = true;

    public Print? Print;

    public Coat? Coat;

    /// <summary>The size of the slabs into which a rock is broken; zero for all else.</summary>
    public Vector3 Slabs;

    /// <summary>
    /// How far above the surface the light is sampled. It is large for foliage, whose leaves would otherwise speckle each other with shadows.
    /// </summary>
    public float LightDistance = 0.014f;
}
