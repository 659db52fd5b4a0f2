namespace Vantor.SDK;

/// <summary>Adds a scene event to the lesson's interface targets, so that it can be pointed at and tapped.</summary>
public class TutorialActionSelectEvent : TutorialAction
{
    public string eventGuid = "";

    protected override void Begin()
    {
        if (Event.FindByGUID(eventGuid) is var target && target != null)
        {
            UITargets.Add(target.SceneObject);
            TargetsChanged();
        }
        Complete();
    }

    protected override string Autoname() => "Select Event: " + (Event.FindByGUID(eventGuid) is var target && target != null ? target.ObjectName : eventGuid);
}
