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

    public Coat? Coat;

    /// <summary>The size of the slabs into which a rock is broken; zero for all else.</summary>
    public Vector3 Slabs;

    /// <summary>How far above the surface light is measured: far for foliage, whose leaves would else spot each other with shadows.</summary>
    public float LightDistance = 0.014f;
}
