namespace Vantor.Game;

/// <summary>
/// Grass, a kind of lane or water. Each layer has a look of its own, to which the colours of its vertices pass whatever numbers it needs.
/// </summary>
public abstract class GroundLayer
{
    public Ground Ground { get; private set; }
    public Material Material { get; private set; }

    /// <summary>How fine its mesh is.</summary>
    public virtual int StepsPerCell => 2;

    /// <summary>Its picture repeats when x + z or x - z has grown by so much.</summary>
    public virtual float Period => 8;

    public void Init(Ground ground) => (Ground, Material) = (ground, Prepare());

    /// <summary>Whether the square of the mesh around a place is needed.</summary>
    public abstract bool Covers(Vector2 place);

    /// <summary>The colour of a vertex in full sunlight.</summary>
    public abstract Color ColorAt(Vector2 place);

    /// <summary>The colour of a vertex in so much sunlight.</summary>
    public abstract Color Shade(Color color, float light);

    /// <summary>Works out where the layer lies, and returns its material.</summary>
    protected abstract Material Prepare();

    protected static Texture Repeating(Texture texture)
    {
        if (texture.Wrap != TextureWrap.Repeat)
            texture.Wrap = TextureWrap.Repeat;
        return texture;
    }
}
