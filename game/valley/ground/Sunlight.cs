namespace Vantor.Game;

/// <summary>How brightly each cell is lit, from 0 for closed land to 1 for open land. The ground and the scenery take their shade from it.</summary>
public sealed class Sunlight
{
    const int Side = 2 * Ground.Reach;

    /// <summary>The colour by which closed land is multiplied.</summary>
    static readonly Color shade = new(0.76f, 0.83f, 0.88f);

    readonly float[] cells = new float[Side * Side];

    /// <summary>Counts the changes of each patch of the ground, at the index of its first cell.</summary>
    readonly int[] versions = new int[Side * Side];

    public Sunlight(float everywhere) => Array.Fill(cells, everywhere);

    /// <summary>The light of the cell whose lower corner is at a whole place.</summary>
    public float this[int x, int z]
    {
        get => cells[Index(x, z)];
        set
        {
            if (cells[Index(x, z)] == value)
                return;
            cells[Index(x, z)] = value;
            // The rim of a patch also takes light from the cells beside it.
            for (var corner = 0; corner < 4; corner++)
                versions[PatchIndex(x + corner % 2 * 2 - 1, z + corner / 2 * 2 - 1)]++;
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

    /// <summary>Rises whenever the light changes on the patch of the ground that has this corner.</summary>
    public int VersionAt(Vector2 corner) => versions[PatchIndex((int)corner.X, (int)corner.Y)];

    public static Color ColorOf(float light) => Color.Lerp(shade, Color.White, light);

    static int PatchIndex(int x, int z) => Index(x - (x + Ground.Reach) % GroundPatch.Size, z - (z + Ground.Reach) % GroundPatch.Size);

    static int Index(int x, int z) => Math.Clamp(x + Ground.Reach, 0, Side - 1) + Math.Clamp(z + Ground.Reach, 0, Side - 1) * Side;
}
