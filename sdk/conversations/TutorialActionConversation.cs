/*
 * Runs a talk as one step of a lesson. Begin resolves the copy and the window, lets the window
 * through the lesson's blocking and starts the talk, whose OnEnd completes the action. End takes
 * back what Begin changed and forgets both objects, so the next run resolves them anew.
 */
namespace Vantor.SDK;

/// <summary>Plays a talk and completes when it ends. The window stays usable while the lesson blocks input.</summary>
public class TutorialActionConversation : TutorialAction
{
    [Stored] ConversationData conversation;
    [Stored] TypeSerialized windowType = new(typeof(UIConversation));

    [Stored, Description("the window is among the lesson's interface targets while the talk runs")]
    bool setTarget = true;

    [Stored, Description("the window does not count as an open window while the talk runs")]
    bool secondary;

    Conversation instance;
    WindowBase window;

    /// <summary>The copy that this run plays.</summary>
    public Conversation Conversation
    {
        get => instance != null || conversation == null ? instance : instance = conversation.Create();
        set => instance = value;
    }

    public WindowBase Window
    {
        get => window != null ? window : window = WindowBase.GetElement(windowType);
        set => window = value;
    }

    protected override void Begin()
    {
        // These getters also fill `instance` and `window`, which the rest of Begin uses directly.
        if (Conversation == null || Window is not IConversationView view)
        {
            GiveUp($"the talk '{conversation}' or its window {windowType} is missing");
            return;
        }
        if (setTarget)
            UITargets.Add(window.SceneObject);
        GameCamera.Allow(this, GameCamera.Restrictions.None, [window.SceneObject]);
        if (secondary)
            window.Settings |= WindowSettings.Secondary;
        // Subscribed first, so that a talk that ends within Begin still completes the action; the
        // IsComplete check below then keeps the press guard from being marked.
        instance.OnEnd += Complete;
        instance.Begin(view);
        if (!IsComplete)
            PressGuard.MarkInterruption();
    }

    protected override void End()
    {
        if (instance != null)
            instance.OnEnd -= Complete;
        GameCamera.Disallow(this);
        if (window != null && setTarget)
            UITargets.Remove(window.SceneObject);
        if (window != null && secondary)
            window.Settings &= ~WindowSettings.Secondary;
        (instance, window) = (null, null);
    }
}
