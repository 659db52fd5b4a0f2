namespace Vantor.Game;

/// <summary>Makes the pin of a delivery target the interface target, and may wait until the player selects it. Without that pin it completes.</summary>
public class TutorialActionSelectPinPoint : TutorialAction
{
    [Id(typeof(TaskDatabase)), Description("the generator of the target's orders")] public int taskId = -1;
    [Description("the stage waits until the pin is selected")] public bool waitSelected;
    [Description("the path of the list of pins, from a root object of the scene")] public string pinListPath = "";

    GUIList pinList;
    DeliveryTargetPinPoint pinPoint;

    GUIList PinList => pinList != null ? pinList
        : TutorialActionSetUITarget.Find(pinListPath) is var found && found != null ? pinList = found.Get<GUIList>() : null;

    protected override string Autoname() => $": {(TaskDatabase.Get(taskId) is var generator && generator != null ? generator.ObjectName : "None")}";

    protected override void Begin()
    {
        pinPoint = PinList == null ? null
            : PinList.Find(item => item is DeliveryTargetPinPoint pin && pin.Observer?.Target?.TaskId == taskId) as DeliveryTargetPinPoint;
        if (pinPoint != null)
        {
            UITargets.Clear();
            UITargets.Add(pinPoint.SceneObject);
            TargetsChanged();
        }
        if (waitSelected && pinPoint != null && !pinPoint.Selected)
            pinPoint.OnSelected += OnSelected;
        else
            Complete();
    }

    protected override void End()
    {
        if (!ReferenceEquals(pinPoint, null))
            pinPoint.OnSelected -= OnSelected;
    }

    void OnSelected() => Complete();
}
