namespace Vantor.Game;

/// <summary>Lays pieces of ground of 4 × 4 cells side by side.</summary>
public sealed class SampleGround : SceneComponent
{
    public Sprite Piece;

    /// <summary>In pieces, to each side.</summary>
    public int Reach = 12;

    protected override void WhenCreated()
    {
        const int width = 4;
        for (var x = -Reach; x < Reach; x++)
            for (var z = -Reach; z < Reach; z++)
            {
                var piece = new SceneObject("Grass") { IsStatic = true };
                piece.Transform.SetParent(Transform, false);
                piece.Transform.LocalPosition = new Vector3(x + 0.5f, 0, z + 0.5f) * width;
                piece.Transform.LocalEuler = new(30, 45, 0);
                var painter = piece.Add<SpritePainter>();
                painter.Sprite = Piece;
                painter.SortLayer = SortLayers.Find("Ground")!.Value;
            }
    }
}
