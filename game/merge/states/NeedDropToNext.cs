namespace Vantor.Game;

/// <summary>The piece waits until certain pieces were dropped on it, and uses them up.</summary>
public class NeedDropToNext : NextState
{
    const string DroppedKey = "dropped";

    [Stored] List<NeedItemsData> _needDropElementData = [];

    readonly Dictionary<int, int> _dropElements = [];

    public IReadOnlyList<NeedItemsData> NeedDropElementData => _needDropElementData;

    /// <summary>How many pieces it has received, by the id of their entry.</summary>
    public IReadOnlyDictionary<int, int> DropElements => _dropElements;

    /// <summary>The first need that is not met yet, or null.</summary>
    public NeedItemsData FirstOpenNeed => _needDropElementData.Find(IsOpen);

    public override bool CanDrop(IElement toMerge) => toMerge.Data == ParrentElement.Data ? CanMerge : CanMerge && Needs(toMerge);

    public override void OnDrop(IElement merged)
    {
        if (!CanMerge)
            return;
        if (!Needs(merged))
        {
            if (base.CanDrop(merged))
                base.OnDrop(merged);
            return;
        }
        _dropElements[merged.Data.ID]++;
        ParrentElement.Board.Remove(merged);
        if (FirstOpenNeed == null)
            GoToNext();
    }

    public override void Reset()
    {
        foreach (var need in _needDropElementData)
            _dropElements[need.data.ID] = 0;
    }

    /// <summary>The received pieces are gone from the board, so their counts must survive a restart.</summary>
    public override JsonObject Serialize() =>
        new() { [DroppedKey] = new JsonArray(_needDropElementData.ConvertAll(need => (object)_dropElements.GetValueOrDefault(need.data.ID))) };

    public override void Deserialize(JsonObject data)
    {
        var counts = data.Get<JsonArray>(DroppedKey) ?? [];
        for (var i = 0; i < _needDropElementData.Count; i++)
            _dropElements[_needDropElementData[i].data.ID] = ExSystemObject.Cast(counts.Get(i), 0);
    }

    bool Needs(IElement element) => _needDropElementData.Find(need => need.data.ID == element.Data.ID) is { } found && IsOpen(found);

    bool IsOpen(NeedItemsData need) => _dropElements.GetValueOrDefault(need.data.ID) < need.count;

    public class NeedItemsData
    {
        public ElementData data;
        public int count = 1;
    }
}
