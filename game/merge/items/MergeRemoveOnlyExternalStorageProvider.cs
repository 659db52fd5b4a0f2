namespace Vantor.Game;

/// <summary>Lets the player pay with the pieces that are active and can move. Those in the inventory are never active.</summary>
public class MergeRemoveOnlyExternalStorageProvider : MergeExternalStorageProvider
{
    public MergeRemoveOnlyExternalStorageProvider(IMergeCollection collection) : base(collection)
    {
        if (collection is IBoard board)
            board.OnElementEnabled += ReportAdded;
    }

    public override bool CanAdd(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject) => false;

    public override bool Add(Item item, SceneObject source = null, ProcessMethod method = ProcessMethod.Reject) => false;

    protected override bool IsCounted(IElement element) => element is { CanMove: true, IsEnable: true, IsActivate: true };
}
