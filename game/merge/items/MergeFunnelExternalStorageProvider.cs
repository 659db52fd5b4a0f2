namespace Vantor.Game;

/// <summary>Takes every piece of its board that the player gains, anywhere in the game, into the funnel.</summary>
public class MergeFunnelExternalStorageProvider(Funnel funnel) : MergeExternalStorageProvider(funnel)
{
    public override bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject) =>
        _collection.ParentContext.Accepts(item.Data);

    public override bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject)
    {
        var data = ElementDatabase.GetElementDataFromItemData(item.Data);
        if (data == null)
            return false;
        for (var i = 0; i < item.Count; i++)
            _collection.Add(data.GetElementCopy());
        return true;
    }

    protected override bool IsCounted(IElement element) => true;
}
