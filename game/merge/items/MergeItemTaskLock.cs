namespace Vantor.Game;

/// <summary>Keeps orders from asking for a piece while none of its sources stands free on the board.</summary>
public class MergeItemTaskLock : SceneComponent
{
    [Stored] EntityData.Reference mergeEntityData;

    protected override void WhenCreated() => ItemData.OnProductionLocked += IsLocked;

    protected override void WhenDestroyed() => ItemData.OnProductionLocked -= IsLocked;

    void IsLocked(ItemData data, ref bool locked)
    {
        var element = MergeCache.GetElement(data.ID);
        var merge = element == null ? null : MergeContext.Find(mergeEntityData);
        if (merge == null || !merge.Accepts(data))
            return;
        var sources = MergeTools.FindSources(element);
        locked |= sources.Count > 0 && merge.Board.Find(piece => piece is { IsEnable: true } and not AbstractElementDecorator && sources.Contains(piece.Data)) == null;
    }
}
