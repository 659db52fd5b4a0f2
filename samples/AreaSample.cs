/*
 * Keeps the area as a set of blocks, each 2 by 2 cells, on a grid of 16 by 16. A tap toggles one
 * block, after which Cells rebuilds the whole list for ApplySoft.
 */
namespace Vantor.Samples;

/// <summary>An area that a tap on the ground widens or narrows by a block of cells. Dust rises, and chips fly.</summary>
public sealed class AreaSample : TiledAreaBase
{
    const int Width = 16, Block = 2;

    [Description("the template of the chips that fly where the ground was tapped")] public SceneObject Chip;

    readonly HashSet<Int2> blocks = [new(3, 3), new(4, 3), new(3, 4), new(5, 2), new(1, 4)];

    protected override void WhenStarted()
    {
        UpdateGrid(new(0.5f, 0, 0.5f), Width, Width);
        Apply(Cells());
    }

    protected override void EveryFrame()
    {
        if (!Pointer.WentDown)
            return;
        var hits = new List<PointerHit>();
        PointerHub.Current.RaycastAll(new(Pointer.Position), hits);
        // A tap that hits a pointer target belongs to that target and leaves the ground alone.
        if (hits.Count > 0)
            return;
        var place = ExCamera.PointRaycast(Camera.Main, Camera.Main.ScreenRay(Pointer.Position).Origin);
        // Adding 8 moves the centred grid to start at 0. A tap at X -1.5, Z 3.2 gives 6 / 2 = 3
        // and 11 / 2 = 5, so block (3, 5).
        var block = new Int2((int)(place.X + Width / 2) / Block, (int)(place.Z + Width / 2) / Block);
        if (!blocks.Remove(block))
            blocks.Add(block);
        ApplySoft(Cells());
        Effects.Play(place, "DustSmall");
        for (var i = 0; i < 7; i++)
        {
            var chip = Chip.Clone(null, position: place, active: true).Get<ObjectParticle>();
            chip.Speed = new Vector3(2, 0, 2).RandomXZ(-1) + new Vector3(0, Dice.Range(2.5f, 4), 0);
        }
    }

    /// <summary>
    /// A cell's index is its column plus 16 times its row. Block (3, 4) yields 134, 150, 135 and
    /// 151.
    /// </summary>
    List<Cell> Cells()
    {
        var cells = new List<Cell>();
        foreach (var block in blocks)
            for (var x = 0; x < Block; x++)
                for (var y = 0; y < Block; y++)
                    cells.Add(new(block.X * Block + x + (block.Y * Block + y) * Width));
        return cells;
    }

    sealed record Cell(int NodeInGridIndex) : ITile;
}
