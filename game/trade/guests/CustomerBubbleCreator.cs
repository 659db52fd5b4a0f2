namespace Vantor.Game;

/// <summary>Shows what a waiting character asks for in a bubble over its head.</summary>
public static class CustomerBubbleCreator
{
    public const string GroupName = "mob_bubble";

    internal const float ShownSeconds = 3;

    public static void ShowBubble(EntityNPC _customer, QuestInfo _quest)
    {
        var node = _customer.BubbleNode;
        // While the player feeds or collects, it would hide an animal.
        if (!_customer.IsWaitingForQuest || node == null || !_customer.Player.IsCurrent || UIFeedBase.CurrentFeedWindow != null)
            return;
        // It does not come up again while it is seen.
        if (_quest is { Tasks: [var task, ..] } && node.GroupFind(GroupName) is { IsRemoved: false } shown
            && shown.GetBubble<BubbleIcon>(icon => icon.GetSprite() == task.Data.Icon) != null)
            return;
        node.GroupRemove(GroupName);
        var group = MakeBubble(_quest, node, GroupName);
        if (group == null)
            return;
        group.GetBubbles()[0].AddOnClick(_customer.map.OnObjectSelect);
        if (_customer.CurrentEntityState != EntityState.ATTACK)
            group.StartCoroutine(RemoveLater(group, _customer.ViewGameObject.Get<Unit>()));
    }

    static IEnumerator RemoveLater(BubbleGroup group, Unit customer)
    {
        var seconds = CustomerSpawner.WishSeconds;
        yield return Yield.Seconds(seconds > 0 ? seconds : ShownSeconds);
        // Whoever stands still goes on showing it, so that it does not come and go.
        while (seconds == 0 && UIFeedBase.CurrentFeedWindow == null && (!customer.IsMoving || PlayerHand.IsReachingFor(group.Transform)))
            yield return null;
        group.RemoveGroup();
    }

    /// <summary>Returns null when there is nothing to show.</summary>
    public static BubbleGroup MakeBubble(QuestInfo _info, BubbleNode _bubbleNode, string _name)
    {
        if (_info is not { Tasks.Count: > 0 } || _bubbleNode == null)
            return null;
        var group = _bubbleNode.GroupAdd(_name);
        group.AddPrefab<OrderBubble>().Init(_info);
        return group;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        EntityNPC.OnQuestRemind += ShowBubble;
        EntityNPC.OnGlobalQuestComplete += static (npc, _, _) => Bubbles.Hide(npc.ViewObject, GroupName);
    }
}
