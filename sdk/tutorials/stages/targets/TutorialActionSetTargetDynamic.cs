/*
 * Turns the enabled markers of one name into targets, and can point at the first. Begin subscribes
 * to markers coming and going, then checks at once; a check that finds markers fills the lists and
 * completes the stage. Without AutoUpdate, End unsubscribes. With it, the subscriptions outlast
 * the stage until the root stops or the stage is destroyed.
 */
namespace Vantor.SDK;

/// <summary>Makes the markers of a name (<see cref="DynamicTarget"/>) the targets.</summary>
public class TutorialActionSetTargetDynamic : TutorialAction
{
    [Description("the name of the markers")]
    public StringHashed TargetName = "testTarget";

    [Description("whether it waits until such a marker is there")]
    public bool WaitToAppear = true;

    [Description("whether it points at the first marker")]
    public bool ApplyArrow;

    [Description("the offset of the pointer")]
    public Vector3 Side;

    public float ArrowRotation;

    [Description("whether the pointer is a frame")]
    public bool UseFrame;

    [Description("whether the targets follow the markers until the root stops")]
    public bool AutoUpdate;

    /// <summary>
    /// The markers of the latest check, by which MarkerDisabled knows whether a lost one matters.
    /// </summary>
    List<DynamicTarget> found;
    bool isListening;

    protected override void Begin()
    {
        // A stage that begins again may still be listening from its last run, and would otherwise
        // subscribe twice.
        StopListening();
        Targets.Clear();
        UITargets.Clear();
        TargetsChanged();
        isListening = true;
        DynamicTarget.OnEnabled += MarkerEnabled;
        DynamicTarget.OnDisabled += MarkerDisabled;
        // A successful Check has already completed the stage. This completes it for an empty name,
        // which is not looked up, or when nothing is found and it should not wait.
        if (string.IsNullOrEmpty(TargetName) || (!Check() && !WaitToAppear))
            Complete();
    }

    protected override void End()
    {
        if (AutoUpdate && isListening)
            Root.OnStopEvent += RootStopped;
        else
            StopListening();
    }

    protected override void WhenDestroyed() => StopListening();

    bool Check()
    {
        found = [.. DynamicTarget.Find(TargetName) ?? []];
        // Hidden before the search result is used, so that no pointer stays on a marker that has
        // gone.
        FloatingGUI.Hide(Root);
        if (found.Count == 0)
            return false;
        if (ApplyArrow && UseFrame)
            FloatingGUI.FrameShow(Root, found[0].Transform, Side, Vector4.One, ArrowRotation);
        else if (ApplyArrow)
            FloatingGUI.ArrowShow(Root, found[0].Transform, Side, ArrowRotation);
        Targets.Clear();
        UITargets.Clear();
        // A marker on an entity's view yields the entity; any other yields its own scene object.
        foreach (var marker in found)
            if (marker.SceneObject.Get<EntityView>() is { } view)
                Targets.Add(view.Entity);
            else
                UITargets.Add(marker.SceneObject);
        TargetsChanged();
        Complete();
        return true;
    }

    void MarkerEnabled(DynamicTarget marker)
    {
        if (marker.Name.Value == TargetName.Value)
            CheckNextFrame();
    }

    void MarkerDisabled(DynamicTarget marker)
    {
        if (found != null && found.Contains(marker))
            CheckNextFrame();
    }

    /// <summary>
    /// Listening may stop before the delayed call runs, so isListening is tested inside it.
    /// </summary>
    void CheckNextFrame() => Delay.CallIn(() =>
    {
        if (isListening)
            Check();
    }, 0f, this);

    void RootStopped(ITutorialStageController root)
    {
        StopListening();
        FloatingGUI.Hide(root);
    }

    void StopListening()
    {
        // End, WhenDestroyed and RootStopped can all lead here, so a repeated call must do
        // nothing.
        if (!isListening)
            return;
        isListening = false;
        Root.OnStopEvent -= RootStopped;
        DynamicTarget.OnEnabled -= MarkerEnabled;
        DynamicTarget.OnDisabled -= MarkerDisabled;
    }
}
