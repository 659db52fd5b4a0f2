namespace Vantor.Game;

// Saving and loading. The saved pieces are placed some frames after they were read.
public partial class Board
{
    // What this version cannot read. Every save writes it back.
    readonly JsonArray unreadCells = [], unreadKnown = [];

    // The saved board, from the load until its pieces are placed.
    JsonObject pending;

    /// <summary>False while a loaded board still shows the presets in place of the player's pieces.</summary>
    public bool IsBoardLocked => pending == null;

    public JsonObject Serialize()
    {
        if (pending != null)
            return new JsonObject(pending);
        var cells = new JsonArray(Count);
        foreach (var element in this)
            cells.Add(SerializeCell(element, GetItemPosition(element)));
        cells.AddRange(unreadCells);
        var known = new JsonArray();
        foreach (var entry in _knowElements)
            if (entry != null)
                known.Add(entry.ID);
        known.AddRange(unreadKnown);
        return new JsonObject { ["board"] = cells, ["ke"] = known, ["ver"] = currentBoardPresetVersion };
    }

    public void Deserialize(JsonObject data)
    {
        pending = data;
        if (data.Get<JsonArray>("ke") is { } known)
        {
            _knowElements.Clear();
            unreadKnown.Clear();
            foreach (var id in known)
                if (ElementDatabase.Get(ExSystemObject.Cast(id, -1)) is var entry && entry != null)
                    _knowElements.Add(entry);
                else
                    unreadKnown.Add(id);
        }
        PlaceWhenCachesAreReady();
    }

    /// <summary>Replaces the presets by the saved pieces. The player gains and loses nothing by that, so no item event is raised.</summary>
    public void DeserializeAfterCacheInit()
    {
        if (pending == null || ParentContext.IsDestroyed)
            return;
        using (ExternalStorageManager.Instance.LockEvents())
        {
            Clear();
            unreadCells.Clear();
            if (pending.Get<JsonArray>("board") is { } cells)
                Place(ReadCells(cells), pending.Get("ver", -1));
        }
        pending = null;
    }

    internal static JsonObject SerializeCell(IElement element, Int2 cell) =>
        new() { ["posX"] = cell.X, ["posY"] = cell.Y, ["elem"] = SerializeTools.SerializeIElement(element) };

    internal static Int2 ReadCell(JsonObject record) => new(record.Get("posX", 0), record.Get("posY", 0));

    // The pieces are placed even when the caches have failed.
    async void PlaceWhenCachesAreReady()
    {
        await MergeTools.Initialize();
        await Player.OnLoadFinishedAsync();
        Delay.Call(DeserializeAfterCacheInit);
    }

    List<(IElement Element, Int2 Cell)> ReadCells(JsonArray cells)
    {
        var saved = new List<(IElement, Int2)>();
        foreach (var record in cells)
            if (SerializeTools.TryRead((record as JsonObject).Get<JsonObject>("elem")) is { } element)
                saved.Add((element, ReadCell((JsonObject)record)));
            else
                unreadCells.Add(record);
        return saved;
    }

    void Place(List<(IElement Element, Int2 Cell)> saved, int version)
    {
        var (placed, loose) = version >= 0 && version == currentBoardPresetVersion ? (saved, []) : FindResolver().Resolve(saved, PresetElements);
        foreach (var (element, cell) in placed)
            if (IsFreeCell(cell))
                Add(element, cell);
            else if (element != null)
            {
                EngineLog.Warning($"The cell {cell} of the saved piece {element.Data} is taken or outside the board. The piece is moved.", ParentContext);
                loose.Add(element);
            }
        foreach (var element in loose)
            this.AddOrQueue(element);
    }

    IBoardResolver FindResolver() =>
        Array.Find(uniqueResolvers, entry => entry.id == currentBoardPresetVersion)?.resolver ?? new BoardResolverOnlySave();
}
