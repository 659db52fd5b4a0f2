/*
 * Switches between the normal building and a cloned construction look. WhenStarted subscribes to
 * the controller's state and applies it once; ApplyState then creates or removes the look, which
 * follows further states by itself. The bubble runs apart from this: ConstructionBubblesHandler
 * asks for it when a process is ready and removes it on completion.
 */
namespace Vantor.Game;

/// <summary>Shows a construction look in place of the building while that is unfinished, and a bubble when it waits for the last tap.</summary>
public class ConstructionRepairViewSpawner : SceneComponent
{
    [Stored] ViewSettings settings = new();
    [Stored] ConstructionSiteStateController controller;

    [Stored, Description("the template of the construction look")]
    ConstructionRepairView template;

    [Stored] Transform parentTransform;
    [Stored] SceneObject normalView;

    ConstructionRepairView constructionRepairView;
    BubbleGroup bubbleGroup;

    public ViewSettings Settings => settings;
    public BubbleNode BubbleNode => controller.Owner == null ? null : controller.Owner.BubbleNode;

    /// <summary>
    /// A state without an entry gives null here, which is not UseNormal, so it shows the
    /// construction look.
    /// </summary>
    public bool InCompleteState() =>
        controller.State.Value == ConstructionState.Normal || settings.Find(controller.State.Value)?.SelectedMode == StateSettings.Mode.UseNormal;

    public void TryCreateBubble()
    {
        // A group that was removed elsewhere is still referenced here, so IsRemoved is checked
        // too; otherwise no new bubble could appear.
        if (BubbleNode != null && (bubbleGroup == null || bubbleGroup.IsRemoved))
            bubbleGroup = ConstructionBubblesHandler.Show(BubbleNode, settings.bubbleGroupName);
    }

    public void TryRemoveBubble()
    {
        if (bubbleGroup != null)
            bubbleGroup.RemoveGroup();
        bubbleGroup = null;
    }

    protected override void WhenStarted()
    {
        controller.State.OnChanged += ApplyState;
        // The state may have been set before this handler was attached.
        ApplyState();
        // After a load the site was ready before it had a view.
        if (controller.Owner.GetCustomComponent<CCConstructionSite>() is { } site && site.Process.IsReadyForComplete())
            TryCreateBubble();
    }

    protected override void WhenDestroyed() => controller.State.OnChanged -= ApplyState;

    void ApplyState()
    {
        var isComplete = InCompleteState();
        // A change from Broken to Construction keeps the existing look, because Create runs only
        // when there is none.
        normalView.SetActive(isComplete);
        if (isComplete)
            Clean();
        else if (constructionRepairView == null)
            Create();
    }

    void Create()
    {
        constructionRepairView = template.SceneObject.Clone(parentTransform).Get<ConstructionRepairView>();
        constructionRepairView.Init(controller, settings);
        // The view parts inside the clone need the owner and its data as well.
        foreach (var part in constructionRepairView.SceneObject.GetAllBelow<IEntityView>(true))
            part.Init(controller.Owner, controller.Owner.EntityData);
    }

    void Clean()
    {
        if (constructionRepairView != null)
            constructionRepairView.RequestDestroy();
        // Clearing the field lets ApplyState create a new look when work starts again.
        constructionRepairView = null;
    }
}
