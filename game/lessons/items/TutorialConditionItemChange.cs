namespace Vantor.Game;

/// <summary>The base of conditions that look at each change of an item at the moment when it is shown.</summary>
public abstract class TutorialConditionItemChange : TutorialCondition
{
    protected override void Begin() => PlayerItems.ItemUpdatedEventEndGlobal += ItemShown;

    protected override void End() => PlayerItems.ItemUpdatedEventEndGlobal -= ItemShown;

    protected abstract bool IsMetAfter(Player player, int id, double change);

    void ItemShown(Player player, int id, double change, SceneObject source, DisplayType display, bool isFirstItem)
    {
        if (IsMetAfter(player, id, change))
            Complete();
    }
}
