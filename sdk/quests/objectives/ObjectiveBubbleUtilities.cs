namespace Vantor.SDK;

public static class ObjectiveBubbleUtilities
{
    /// <summary>Shows or removes the objective's bubble over a target. The target's own bubbles come first.</summary>
    public static void SetIndicator(this QuestLogic _self, Transform _target, bool _isVisible, Action<ObjectiveBubble> _onTap = null)
    {
        if (_target == null || Bubbles.GetBubbleNode(_target) is not { } node)
            return;
        if (!_isVisible)
            node.GroupRemove(_self);
        else if (node.GroupAdd(_self, -1).AddPrefab<ObjectiveBubble>() is { } bubble)
            bubble.Init(_self, _onTap);
    }
}
