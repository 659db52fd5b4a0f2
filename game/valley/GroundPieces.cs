/*
 * Turns the cells of one patch into a list of sprites at cell corners, then draws that list as
 * meshes. Lay has to come first: it fills the list and sets the size that Bounds reads, while Draw
 * only walks through what was found. The places are cell coordinates of the ground, not offsets
 * from the patch.
 */
namespace Vantor.Game;

/// <summary>The paths and waters of a patch, in pieces that lie over the corners of cells.</summary>
public sealed class GroundPieces : Painter
{
    // The corner's four cells, and the number that each adds to that of the piece.
    static readonly (int X, int Z, int Number)[] around = [(0, 0, 1), (0, -1, 2), (-1, 0, 4), (-1, -1, 8)];

    static readonly Quaternion towardsCamera = Maths.FromEuler(30, 45, 0);

    readonly List<(Vector3 Place, Sprite Piece)> pieces = [];
    int size;

    /// <summary>
    /// Leaves a margin of one on each side for pieces that reach past their corners: a size of 12
    /// gives 14.
    /// </summary>
    public override Bounds Bounds => new(Transform.Position + new Vector3(size / 2f, 0, size / 2f), new(size + 2, 2, size + 2));

    public void Lay(Ground ground, Int2 from, int cells, Sprite[] path, Sprite[] water)
    {
        size = cells;
        SortLayer = SortLayers.Find("Ground")!.Value;
        SortOrder = 1;
        Add(GroundKind.Path, path);
        Add(GroundKind.Water, water);
        Enabled = pieces.Count > 0;

        void Add(GroundKind kind, Sprite[] sprites)
        {
            // Corners on the two upper edges are left to the neighbouring patch, so none is laid
            // twice.
            for (var x = from.X; x < from.X + cells; x++)
                for (var z = from.Y; z < from.Y + cells; z++)
                {
                    // Path in cells (x, z) and (x - 1, z) alone gives 1 + 4 = 5, hence sprites[5];
                    // 0 means that nothing of this kind touches the corner.
                    var number = 0;
                    foreach (var cell in around)
                        if (ground[x + cell.X, z + cell.Z] == kind)
                            number += cell.Number;
                    if (number > 0)
                        pieces.Add((new(x, 0, z), sprites[number]));
                }
        }
    }

    protected override void Draw(DrawList list)
    {
        Vector3 right = Vector3.Transform(Vector3.UnitX, towardsCamera), up = Vector3.Transform(Vector3.UnitY, towardsCamera);
        foreach (var (place, piece) in pieces)
        {
            if (piece.Texture is not { } texture || !list.Use(texture, SharedMaterial, Block))
                continue;
            var white = list.Shade(Color.White);
            ReadOnlySpan<Vector2> points = piece.Vertices, uv = piece.UV;
            var room = list.Add(points.Length, piece.Triangles);
            for (var i = 0; i < room.Length; i++)
                room[i] = new(place + right * points[i].X + up * points[i].Y, white, uv[i]);
        }
    }
}
