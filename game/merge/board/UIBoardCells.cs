/*
 * Colours one cloned cell for each square of the board whenever it is shown. Clones are kept for
 * later shows, and those beyond the size of the current board are only switched off.
 */
namespace Vantor.Game;

/// <summary>Fills the grid of the board view with a chequered picture for each cell.</summary>
public class UIBoardCells : UISubMergeElement
{
    [Stored, Description("a cell, with an Image")] SceneObject cell;
    [Stored] Color evenColor = Color.White, oddColor = Color.White;

    readonly List<Image> cells = [];

    protected override void OnShow()
    {
        var count = Board.Size.X * Board.Size.Y;
        while (cells.Count < count)
            cells.Add(cell.Clone(Transform).Get<Image>());
        for (var i = 0; i < cells.Count; i++)
        {
            cells[i].SceneObject.SetActive(i < count);
            // With 7 columns, index 8 is column 1 in row 1; the sum 2 is even, so it gets
            // evenColor.
            cells[i].Color = (i % Board.Size.X + i / Board.Size.X) % 2 == 0 ? evenColor : oddColor;
        }
    }

    protected override void OnHide() { }
}
