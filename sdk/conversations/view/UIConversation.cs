/*
 * Turns each step of a talk into a display of the window and sends presses back to the talk. Speak
 * and Ask store the callbacks and hand a display step to TryOpen, which leaves it for OnOpen to
 * run, at once or when the window opens later. The stored callbacks double as the sign that a talk
 * is present: while one is set, closing the window moves the talk on instead, and Hide clears them
 * before it closes.
 */
namespace Vantor.SDK;

/// <summary>The window in which talks are played: the phrase, the speakers, and either Next and Skip or a list of answers.</summary>
public class UIConversation : TalkWindow, IConversationView
{
    public enum ConversationMode { Speak = 0, Ask = 1 }

    /// <summary>
    /// Bounds SkipWholeTalk for a talk that loops and so does not reach its end.
    /// </summary>
    const int MostSkipPasses = 100;

    [Stored, Description("it waits in the window queue while another window is open")]
    bool waitNoWindows;

    [Stored, Description("it waits in the window queue while the interface is blocked")]
    bool waitNoUIRestrictions;

    [Stored] Text phraseText;
    [Stored] UIConversationHolder phraseHolder;
    [Stored] TextEffect phraseEffect = new();
    [Stored] Button skipButton, nextButton;
    [Stored, Description("hides the next button on the last line")] bool hideNextOnEnding;
    [Stored] GUIList answerList;

    [Stored, Description("draws the speakers")]
    SceneComponent spawner;

    [Stored, Description("has the modes Speak and Ask")]
    ModeSwitcher switcher;

    [Stored, Description("the back key skips the whole talk, taking the first free answers")]
    bool overrideAllowFullSkip;

    Action nextAction, skipAction;
    Action<int> answerAction;
    /// <summary>
    /// Kept for SkipWholeTalk, which looks for a free answer; meaningful only while answerAction is
    /// set.
    /// </summary>
    ConversationAnswer[] offeredAnswers;
    IConversationSpawnerView spawnerComponent;

    /// <summary>The display step that waits for the window to open.</summary>
    Action initDelegate;

    /// <summary>
    /// Raised by Hide, so that SkipWholeTalk can tell that its talk is over even if another has
    /// already set new callbacks.
    /// </summary>
    int talksEnded;

    public ConversationMode Mode
    {
        get => (ConversationMode)switcher.Mode;
        set
        {
            switcher.ResetMode();
            switcher.Mode = (int)value;
        }
    }

    bool HasTalk => nextAction != null || skipAction != null || answerAction != null;

    public void Show(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action next, Action skip) =>
        Speak(phrase, speakers, isEnding, next, skip);

    public void Show(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answer) =>
        Ask(phrase, answers, speakers, answer);

    public void Speak(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action next, Action skip)
    {
        (nextAction, skipAction, answerAction) = (next, skip, null);
        // The callbacks are set first, because Display reads them for the buttons and the
        // parameterless TryOpen allows an opening only while HasTalk is true.
        TryOpen(() => Display(phrase, null, speakers, isEnding));
    }

    public void Ask(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answer)
    {
        (nextAction, skipAction, answerAction, offeredAnswers) = (null, null, answer, answers);
        TryOpen(() => Display(phrase, answers, speakers, false));
    }

    /// <summary>
    /// The callbacks must go before Close, as TryClose refuses while HasTalk is true. Dropping
    /// initDelegate keeps a late opening from showing an ended talk.
    /// </summary>
    public void Hide()
    {
        (nextAction, skipAction, answerAction, initDelegate) = (null, null, null, null);
        talksEnded++;
        PointerHub.ForgetTouch();
        phraseEffect.Finish();
        spawnerComponent?.Deinit();
        Close();
    }

    public void Next() => nextAction?.Invoke();

    public void Skip() => skipAction?.Invoke();

    public void Answer(int index) => answerAction?.Invoke(index);

    public override void Advance()
    {
        // While the text is being typed, Finish shows the rest and returns true, so the same press
        // does not also go on.
        if (!phraseEffect.Finish())
            Next();
    }

    public override void OnOpen()
    {
        var step = initDelegate;
        // Cleared before the step runs, so that it is shown once and a step set meanwhile is not
        // lost.
        initDelegate = null;
        step?.Invoke();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        nextButton.Clicks.Add(Advance);
        skipButton.Clicks.Add(Skip);
        spawnerComponent = spawner as IConversationSpawnerView ?? spawner.SceneObject.Get<IConversationSpawnerView>();
    }

    /// <summary>A queued opening does nothing when its talk has ended in the meantime.</summary>
    protected override bool TryOpen() => HasTalk;

    protected override bool TryClose()
    {
        if (!HasTalk)
            return true;
        // The talk closes the window itself when it comes to its end.
        if (overrideAllowFullSkip)
            SkipWholeTalk();
        else
            Next();
        return false;
    }

    void TryOpen(Action step)
    {
        initDelegate = step;
        // Waiting matters only for a closed window; the phrases of a talk already on screen follow
        // without the queue.
        var mustWait = (waitNoWindows && GUIManager.Instance.AnyWindowsOpened(true))
            || (waitNoUIRestrictions && GameCamera.GetRestrictions().HasFlag(GameCamera.Restrictions.UI));
        if (IsOpened)
            OnOpen();
        else if (mustWait || !Open())
            OpenWindowQueued();
    }

    /// <summary>Skips to the end, or to a question without a free answer. A talk that begins next is left alone.</summary>
    void SkipWholeTalk()
    {
        var talk = talksEnded;
        // Each call may replace the callbacks with those of the next step, so they are read again
        // in every pass.
        for (var pass = 0; pass < MostSkipPasses && talk == talksEnded; pass++)
            if (skipAction != null)
                Skip();
            else if (answerAction != null && Array.FindIndex(offeredAnswers, static answer => answer.IsFree) is var free and >= 0)
                Answer(free);
            else
                return;
    }

    void Display(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, bool isEnding)
    {
        skipButton.SceneObject.SetActive(skipAction != null);
        // Only the button is hidden on the last line; nextAction stays set, so Next still works.
        nextButton.SceneObject.SetActive(nextAction != null && !(hideNextOnEnding && isEnding));
        Mode = answers == null ? ConversationMode.Speak : ConversationMode.Ask;
        Sound.Play(phrase.Sound);
        if (phraseText != null)
            phraseEffect.Do(phraseText, phrase.Text);
        if (phraseHolder != null)
            phraseHolder.Init(phrase, speakers);
        answerList.Clear();
        for (var i = 0; i < answers?.Length; i++)
        {
            // Each button needs its own copy: the lambdas would share `i`, and with three answers
            // all would send 3.
            var index = i;
            answerList.GetItem<UIConversationAnswer>(i).Init(answers[i], () => Answer(index));
        }
        spawnerComponent.Init(speakers);
        // The mouth follows the typing live, as the function is asked again and again; listeners
        // get null.
        foreach (var speaker in SceneObject.GetAllBelow<UIConversationSpeaker>())
            LivelyPortrait.SetSpeech(speaker.SceneObject, speaker.IsActive ? () => phraseEffect.IsRunning : null);
    }
}
