namespace Vantor.Game;

/// <summary>Waits until a window shows an order that can be filled, and makes it the interface target.</summary>
public class TutorialActionSelectPossiblyToCompleteQuest : DeliveryTutorialAction
{
    protected override void Begin(EntityDelivery building)
    {
        OrderViews.OnUpdate += Select;
        if (Array.Exists(building.Requests, static request => request is { Ready: true }))
            OrderViews.CallOnRefresh();
    }

    protected override void End() => OrderViews.OnUpdate -= Select;

    void Select(QuestInfo quest, SceneObject target)
    {
        if (IsComplete || !quest.Ready)
            return;
        UITargets.Clear();
        UITargets.Add(target);
        TargetsChanged();
        Complete();
    }
}
