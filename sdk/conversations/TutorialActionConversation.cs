namespace Vantor.SDK;

/// <summary>
/// Plays a talk and completes when it ends. The window stays usable while the lesson blocks input. Quests' talks that follow each other look like
/// one to the player, so a skip passes over them all.
/// </summary>
public class TutorialActionConversation : TutorialAction
{
    /// <summary>A talk that begins within so many seconds goes on with the one before it.</summary>
    const double PauseBetweenTalks = 1;

    static double lastSkip = double.MinValue;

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
        instance.OnEnd += Finish;
        var talk = instance;
        talk.Begin(view);
        // A question waits for the player's own answer.
        if (Root is QuestActions { IsGiverCalled: false } && !talk.IsQuestion && FrameTime.ExactRealNow < lastSkip + PauseBetweenTalks)
            talk.Skip();
        if (!IsComplete)
            PressGuard.MarkInterruption();
    }

    protected override void End()
    {
        if (instance != null)
            instance.OnEnd -= Finish;
        GameCamera.Disallow(this);
        if (window != null && setTarget)
            UITargets.Remove(window.SceneObject);
        if (window != null && secondary)
            window.Settings &= ~WindowSettings.Secondary;
        (instance, window) = (null, null);
    }

    void Finish()
    {
        if (instance.IsSkip)
            lastSkip = FrameTime.ExactRealNow;
        Complete();
    }
}
