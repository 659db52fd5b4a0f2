namespace Vantor.SDK;

/// <summary>The objective's bubble over its event, or over the passage that leads towards the event's scene.</summary>
public partial class QuestLogicEvent
{
    SceneConnectionData indicatorTarget;
    bool isIndicatorEnabled;

    public void SetIndicator(bool isVisible)
    {
        if (!isVisible && !isIndicatorEnabled)
            return;
        isIndicatorEnabled = isVisible;
        SceneConnectionData.OnChanged -= OnConnectionsChanged;
        Event.OnEnabled -= OnEventSwitched;
        Event.OnDisabled -= OnEventSwitched;
        if (isVisible)
        {
            SceneConnectionData.OnChanged += OnConnectionsChanged;
            Event.OnEnabled += OnEventSwitched;
            Event.OnDisabled += OnEventSwitched;
            indicatorTarget = FindPassage();
        }
        ShowBubble(Event, isVisible);
        ShowBubble(indicatorTarget, isVisible);
    }

    /// <summary>Returns the passage to take next, or null when the event's scene is loaded or no way leads there.</summary>
    SceneConnectionData FindPassage() =>
        string.IsNullOrEmpty(TargetScene) || TargetScene == SceneData.GetMainScene().Name ? null : SceneConnectionData.PathfindNext(TargetScene);

    void OnConnectionsChanged()
    {
        if (indicatorTarget == null || !indicatorTarget.IsActiveAndEnabled)
            ShowBubble(indicatorTarget = FindPassage(), true);
    }

    void OnEventSwitched(Event switched)
    {
        if (eventRef.IsTarget(switched) || (indicatorTarget != null && indicatorTarget.SceneObject == switched.SceneObject))
            ShowBubble(switched, switched.IsActiveAndEnabled);
    }

    /// <summary>A tap on the bubble is a tap on what lies below it.</summary>
    void ShowBubble(SceneComponent target, bool isVisible)
    {
        if (target != null)
            this.SetIndicator(target.Transform, isVisible, _ => target.SceneObject.GetAll<IClickable>().ForEach(static clickable => clickable.OnTap()));
    }
}
