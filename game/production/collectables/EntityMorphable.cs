/*
 * Creates the target when DestroySelf removes the view, whichever way the garbage was collected.
 * Without a SwipeCleanTarget, Collect is that of the base class, stroke by stroke; with one, a
 * single call pays one tool, gives the drops and destroys the entity, however many lives were
 * left.
 */
namespace Vantor.Game;

/// <summary>Garbage that turns into another entity. With a <see cref="SwipeCleanTarget"/> on its view, it is rubbed clean in one go.</summary>
public class EntityMorphable : EntityGarbage
{
    [Stored, Description("what takes its place")]
    EntityData.Reference target;

    public EntityData Target => target.Entry;

    public override CollectResult Collect(bool forced, ItemData tool = null)
    {
        if (GetViewComponent<SwipeCleanTarget>() == null)
            return base.Collect(forced, tool);
        if (IsDestroyed)
            return CollectResult.UnknownError;
        if (tool == null)
            tool = ItemRequired;
        var isToolUse = !forced && tool != null;
        if (UseItem && isToolUse && !CanRemoveItem(tool.ID, 1))
            return CollectResult.RequiredItemError;
        // The drops come before the payment, so a refusal costs no tool. Capacity is checked only
        // when the collect is neither forced nor made with a tool.
        if (!TryCollect(forced || isToolUse))
            return CollectResult.StorageError;
        if (UseItem && isToolUse)
            RemoveItem(tool.ID, 1, ViewGameObject);
        Lives = 0;
        DestroySelf();
        return CollectResult.Success;
    }

    protected override void RemoveView(SceneObject view)
    {
        view.SetActive(false);
        Destroy(view);
        Create(Target, view.Transform.Position, null, Controller);
    }
}
