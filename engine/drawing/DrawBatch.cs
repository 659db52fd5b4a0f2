namespace Vantor.Engine;

/// <summary>Triangles in a row of a <see cref="DrawList"/> that share all that the device must set.</summary>
public struct DrawBatch
{
    /// <summary>The device's number of the picture.</summary>
    public int Texture;

    /// <summary>The device's number of a second picture for looks that take one, else 0.</summary>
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
