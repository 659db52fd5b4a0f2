/*
 * Finds the first funnel piece of the wanted kind, takes out each other piece and adds it again,
 * and completes at once, even when there is no context or no such piece.
 */
namespace Vantor.Game;

/// <summary>Brings the first waiting piece of a kind to the front of the funnel.</summary>
public class TutorialActionSetFirstInFunnel : TutorialAction
{
    public ElementData elementData;
    [Description("left out, the player's first board")] public EntityData boardData;

    protected override void Begin()
    {
        if (MergeContext.Find(boardData) is var context && context != null && context.Funnel.Find(element => element.Data == elementData) is { } target)
            using (ExternalStorageManager.Instance.LockEvents())
                foreach (var other in context.Funnel.ToList().FindAll(element => element != target))
                {
                    // The loop walks a copied list, because the funnel itself changes here.
                    context.Funnel.Remove(other);
                    context.Funnel.Add(other);
                }
        Complete();
    }
}
