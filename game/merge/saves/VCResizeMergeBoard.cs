/*
 * Rewrites the saved cell records of one board in place so that they fit its current size.
 * CallVersionChanged passes both the global and the scene save to Convert, which finds the board's
 * entity, sorts its records into those inside the size and those outside, and walks the cells from
 * IterateFreeCells. Displaced records take the first unfilled cells, new ones before old ones, and
 * presets go only into new cells that are reached once no displaced record is left.
 */
namespace Vantor.Game;

/// <summary>Fits saved boards to a new size: pieces outside it move in, and new cells get their presets.</summary>
public class VCResizeMergeBoard : VCSerializationConverter
{
    [Id(typeof(EntityDatabase)), Description("the entity type of the board")] public int boardId = -1;
    [Description("the size in older saves")] public Int2 oldSize = new(10, 10);

    /// <summary>Yields each new cell once, and then the free cells of the old area.</summary>
    public static IEnumerable<(Int2 Cell, bool IsNew)> IterateFreeCells(Int2 newSize, Int2 oldSize, HashSet<Int2> filledCells)
    {
        var kept = new Int2(Math.Min(newSize.X, oldSize.X), Math.Min(newSize.Y, oldSize.Y));
        for (var x = oldSize.X; x < newSize.X; x++)
            for (var y = 0; y < newSize.Y; y++)
                yield return (new(x, y), true);
        // Stopping at kept.X leaves out the corner that the loop above has covered. From 2x2 to
        // 3x3 that loop yields (2,0), (2,1) and (2,2), and this one (0,2) and (1,2).
        for (var y = oldSize.Y; y < newSize.Y; y++)
            for (var x = 0; x < kept.X; x++)
                yield return (new(x, y), true);
        for (var x = 0; x < kept.X; x++)
            for (var y = 0; y < kept.Y; y++)
                if (!filledCells.Contains(new(x, y)))
                    yield return (new(x, y), false);
    }

    /// <summary>Finds the saved entity of a type in a save of the entity store.</summary>
    public static JsonObject FindEntity(JsonObject json, int id)
    {
        var store = PlayerEntities.Active;
        PlayerEntities.EntityDefaultCache[] defaults = [.. store.Globals.Entities, .. store.Defaults.Entities];
        // A type with a default record is matched by that record's ID under "eId", any other by
        // the type's own id under "sId".
        var placed = Array.Find(defaults, record => record.DataID.ID == id);
        return json.Get<JsonArray>("list")?.Find(record => record is JsonObject saved
            && (placed != null ? saved.Get<ushort>("eId") == placed.ID : saved.Get("sId", 0) == id)) as JsonObject;
    }

    public void Convert(JsonObject json)
    {
        if (FindEntity(json, boardId).Get<JsonObject>("brd").Get<JsonArray>("board") is not { } cells)
            return;
        var board = ((MergeContext)EntityDatabase.Get(boardId).SerializedBahaviour).Board;
        var filled = new HashSet<Int2>();
        var displaced = new Queue<JsonObject>();
        foreach (var entry in cells)
        {
            if (entry is not JsonObject record)
                continue;
            if (board.IsInside(Board.ReadCell(record)))
                filled.Add(Board.ReadCell(record));
            else
                displaced.Enqueue(record);
        }
        foreach (var (cell, isNew) in IterateFreeCells(board.Size, oldSize, filled))
        {
            // New cells come unchecked from the iterator, so without this test a second record
            // could land on a saved piece.
            if (filled.Contains(cell))
                continue;
            // The record is changed where it lies in the list, so a moved piece keeps its other
            // data.
            if (displaced.TryDequeue(out var moved))
                (moved["posX"], moved["posY"]) = (cell.X, cell.Y);
            else if (isNew && Array.Find(board.PresentElements, preset => preset.Position == cell)?.GetElement() is { } element)
                cells.Add(Board.SerializeCell(element, cell));
        }
    }

    protected override void CallVersionChanged(PlayerStoredBase _component, ref JsonObject _global, ref JsonObject _scene, PlayerStoredBase.SerializationSystem _systemInSave)
    {
        if (_component is not PlayerEntities)
            return;
        Convert(_global);
        Convert(_scene);
    }
}
