namespace Vantor.SDK;

/// <summary>
/// A talk: a graph of phrases and questions, and its runner. Each press of Next lets every active node act once. Only a copy made by
/// <see cref="ConversationData.Create"/> is run. A flow that runs out or throws ends the talk.
/// </summary>
public partial class Conversation : PortGraph, IGotID
{
    public delegate void SpeakDelegate(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action nextAction, Action skipAction);

    public delegate void GlobalSpeakDelegate(Conversation conversation, ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding,
        Action nextAction, Action skipAction);

    public delegate void AskDelegate(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answerAction);

    public delegate void GlobalAskDelegate(Conversation conversation, ConversationPhrase phrase, ConversationAnswer[] answers,
        ConversationSpeaker[] speakers, Action<int> answerAction);

    /// <summary>So many steps in one call, or nodes entered in one step, are taken for an endless loop.</summary>
    const int MostSteps = 1000;

    [Stored] bool isSkippable = true;

    [Stored, Description("stored values change only when the talk ends")]
    bool useBufferStore = true;

    [Stored, Description("a history is kept, from which a saved talk can be resumed")]
    bool useChronicler;

    IConversationView view;
    ConversationChronicler chronicler;
    ConversationLines lines;
    bool isRunning;
    int enteredInStep;

    public static event Action<Conversation> OnGlobalBegin, OnGlobalEnd;
    public static event Action<Conversation, string> OnGlobalEvent;

    public event Action OnBegin, OnEnd;
    public event Action<string> OnEvent;
    public event SpeakDelegate OnSpeak;
    public event GlobalSpeakDelegate OnGlobalSpeak;
    public event AskDelegate OnAsk;
    public event GlobalAskDelegate OnGlobalAsk;

    /// <summary>The database entry that this copy was made from.</summary>
    public ConversationData Data { get; set; }

    /// <summary>True while a question waits for its answer.</summary>
    public bool IsQuestion { get; private set; }

    /// <summary>True while the present step is a skip.</summary>
    public bool IsSkip { get; private set; }

    /// <summary>The answer chosen for the present step, or -1.</summary>
    public int AnswerIndex { get; private set; } = -1;

    /// <summary>The active nodes in the order in which they were entered.</summary>
    public List<BaseConversationNode> ActiveNodes { get; } = [];

    public int ID => Data != null ? Data.ID : -1;
    public bool IsComplete => ActiveNodes.Count == 0;
    public List<ConversationHistory> History => chronicler?.History;
    public IConversationView View => view ??= new EmptyView();

    Action SkipAction => isSkippable ? Skip : null;

    /// <summary>Starts the talk, or queues it while another one uses that kind of view. Null stands for the conversation window.</summary>
    public void Begin(IConversationView target = null)
    {
        SetView(target);
        ConversationQueue.Enqueue(this);
        if (!ConversationQueue.IsEmpty(this))
            return;
        chronicler = useChronicler ? new ConversationChronicler() : null;
        bufferStore = useBufferStore ? [] : null;
        if (new List<PortNode>(Nodes).FirstOfType<BeginConversationNode>() is not { } begin)
        {
            End();
            return;
        }
        isRunning = true;
        WatchWindow();
        OnBegin?.Invoke();
        OnGlobalBegin?.Invoke(this);
        (IsSkip, AnswerIndex) = (false, -1);
        RunStep(begin.Enter);
    }

    /// <summary>Takes one step: every active node acts once.</summary>
    public void Next()
    {
        chronicler?.Add(IsSkip, AnswerIndex);
        IsQuestion = false;
        RunStep(() => Array.ForEach(ActiveNodes.ToArray(), static node => node.Do()));
        (IsSkip, AnswerIndex) = (false, -1);
    }

    /// <summary>Passes over all phrases up to the next question or the end.</summary>
    public void Skip() => Restore(isSkippable, AnswerIndex);

    public void Answer(int index) => Restore(IsSkip, index);

    /// <summary>Takes steps until no node is active. Questions get their default answers.</summary>
    public void Complete() => StepUntil(static () => false);

    public void Speak(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding)
    {
        chronicler?.Add(phrase, speakers);
        View.Show(phrase, speakers, isEnding, Next, SkipAction);
        OnSpeak?.Invoke(phrase, speakers, isEnding, Next, SkipAction);
        OnGlobalSpeak?.Invoke(this, phrase, speakers, isEnding, Next, SkipAction);
    }

    public void Ask(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers)
    {
        chronicler?.Add(phrase, answers, speakers);
        IsQuestion = true;
        View.Show(phrase, answers, speakers, Answer);
        OnAsk?.Invoke(phrase, answers, speakers, Answer);
        OnGlobalAsk?.Invoke(this, phrase, answers, speakers, Answer);
    }

    public void Event(string eventName)
    {
        OnEvent?.Invoke(eventName);
        OnGlobalEvent?.Invoke(this, eventName);
    }

    public void End()
    {
        Leave();
        CommitBuffer();
        ConversationQueue.Dequeue(this);
        view = null;
        OnEnd?.Invoke();
        OnGlobalEnd?.Invoke(this);
    }

    /// <summary>Takes a running talk off the screen because its profile goes away. It stores nothing and raises no end.</summary>
    internal void Abandon()
    {
        if (isRunning)
            Leave();
        (view, bufferStore) = (null, null);
    }

    /// <summary>Counts a node that is entered, and throws when the flow circles without showing anything.</summary>
    internal void CountEntry()
    {
        if (++enteredInStep > MostSteps)
            throw new InvalidOperationException($"The conversation '{Data}' loops without ever waiting.");
    }

    protected override PortNode ReadRow(GraphRow row) => row.IsLine ? (lines ??= new ConversationLines()).Read(row) : row.Make<BaseConversationNode>();

    protected override void CompleteRows(List<PortNode> rows)
    {
        lines = null;
        if (!rows.Exists(static node => node is BeginConversationNode))
            rows.Insert(0, new BeginConversationNode());
        rows.Add(new EndConversationNode { Label = "end" });
    }

    void SetView(IConversationView target)
    {
        StopWatchingWindow();
        view = target ?? WindowBase.GetElement<UIConversation>();
    }

    /// <summary>A window that is closed by force, or destroyed, ends the talk in it.</summary>
    void WatchWindow()
    {
        if (view is GUIElementBase window)
            window.OnThisClosed += End;
    }

    void StopWatchingWindow()
    {
        if (view is GUIElementBase window)
            window.OnThisClosed -= End;
    }

    void Leave()
    {
        isRunning = IsQuestion = false;
        StopWatchingWindow();
        Array.ForEach(ActiveNodes.ToArray(), static node => node.Exit());
        if (IsAlive(View))
            View.Hide();
    }

    void RunStep(Action step)
    {
        enteredInStep = 0;
        var hasFailed = false;
        try
        {
            step();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, Data);
            hasFailed = true;
        }
        if (isRunning && (hasFailed || IsComplete))
            End();
    }

    void StepUntil(Func<bool> isReached)
    {
        for (var i = 0; !IsComplete && !isReached(); i++)
            if (i < MostSteps)
                Restore(false, -1);
            else
            {
                EngineLog.Error($"The conversation '{Data}' does not come to its end.", Data);
                End();
            }
    }

    /// <summary>A view that shows nothing.</summary>
    public class EmptyView : IConversationView
    {
        public void Show(ConversationPhrase phrase, ConversationSpeaker[] speakers, bool isEnding, Action nextAction, Action skipAction) { }
        public void Show(ConversationPhrase phrase, ConversationAnswer[] answers, ConversationSpeaker[] speakers, Action<int> answerAction) { }
        public void Hide() { }
    }
}
