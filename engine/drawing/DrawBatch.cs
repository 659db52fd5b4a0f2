namespace Vantor.Engine;

/// <summary>Consecutive triangles of a <see cref="DrawList"/> that share the same device state.</summary>
public struct DrawBatch
{
    /// <summary>The device's id of the texture.</summary>
    public int Texture;

    /// <summary>The device's id of a second texture for looks that use one, or 0.</summary>
    public int SecondTexture;

    public Look Look;

    /// <summary>Where the values of the look begin in <see cref="DrawList.Values"/>.</summary>
    public int FirstValue;

    /// <summary>Pixels outside it stay as they are. Origin bottom left.</summary>
    public RectInt? Clip;

    /// <summary>The indices count from this vertex.</summary>
    public int BaseVertex;

    public int FirstIndex, IndexCount;
}
