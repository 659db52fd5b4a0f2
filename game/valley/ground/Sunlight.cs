namespace Vantor.Game;

/// <summary>How brightly each cell is lit, from 0 for closed land to 1 for open land. The ground and the scenery take their shade from it.</summary>
public sealed class Sunlight
{
    const int Side = 2 * Ground.Reach;

    /// <summary>The colour by which closed land is multiplied.</summary>
    static readonly Color shade = new(0.76f, 0.83f, 0.88f);

    readonly float[] cells = new float[Side * Side];

    public Sunlight(float everywhere) => Array.Fill(cells, everywhere);

    /// <summary>Rises with every change.</summary>
    public int Version { get; private set; }

    /// <summary>The light of the cell whose lower corner is at a whole place.</summary>
    public float this[int x, int z]
    {
        get => cells[Index(x, z)];
        set
        {
            cells[Index(x, z)] = value;
            Version++;
            Drawing.Touch();
        }
    }

    /// <summary>The light at a place, blended between the cells around it.</summary>
    public float At(Vector2 place)
    {
        place -= new Vector2(0.5f);
        int x = (int)MathF.Floor(place.X), z = (int)MathF.Floor(place.Y);
        return float.Lerp(float.Lerp(this[x, z], this[x + 1, z], place.X - x), float.Lerp(this[x, z + 1], this[x + 1, z + 1], place.X - x), place.Y - z);
    }

    public static Color ColorOf(float light) => Color.Lerp(shade, Color.White, light);

    static int Index(int x, int z) => Math.Clamp(x + Ground.Reach, 0, Side - 1) + Math.Clamp(z + Ground.Reach, 0, Side - 1) * Side;
}
