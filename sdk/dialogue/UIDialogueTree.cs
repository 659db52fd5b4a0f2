namespace Vantor.SDK;

/// <summary>Shows dialogue trees: the actors, one statement at a time, and the options of a choice. Skip goes on to the next choice or the end.</summary>
public class UIDialogueTree : TalkWindow, IDialogueView
{
    [Stored, Description("where the actors are created")]
    Transform stage;

    [Stored, Description("holds the statement, and is hidden while there is none")]
    SceneObject textBox;

    [Stored] Text statementText;
    [Stored] TextEffect statementEffect = new();

    [Stored, Description("shows the speaker's name on the side where the speaker stands")]
    UIConversationHolder nameHolder;

    [Stored] Button nextButton, skipButton;
    [Stored] GUIList optionList;

    [Stored, Description("what is shown for each background flag")]
    Dictionary<SetWindowBackground.Background, SceneObject> backgrounds = [];

    [Stored] Image picture;
    [Stored] MaterialType activeMaterial = MaterialType.Sprite, inactiveMaterial = MaterialType.Grayscale;

    /// <summary>The copy of each actor's template, with what was last applied to it.</summary>
    readonly Dictionary<IDialogueActor, ShownActor> actors = [];

    DialogueTree tree;
    Action finishStatement;
    bool isSkipping;

    public override void Advance()
    {
        if (!statementEffect.Finish())
            GoOn();
    }

    public void Skip()
    {
        isSkipping = optionList.Count == 0;
        GoOn();
    }

    public override void OnClose()
    {
        // A window that is closed by force takes its tree with it.
        if (tree != null)
            tree.Stop(false);
    }

    bool IDialogueView.Begin(DialogueTree started)
    {
        if (tree != null)
            return false;
        RemoveActors();
        (tree, isSkipping) = (started, false);
        if (!Open())
        {
            tree = null;
            return false;
        }
        // The event that runs the tree blocks the interface, but this window and a payment dialog over it must work.
        GameCamera.Allow(this, GameCamera.Restrictions.UI);
        ShowText(null, "");
        ShowBackground(new SetWindowBackground.Message(SetWindowBackground.Background.Default, null));
        return true;
    }

    void IDialogueView.End(DialogueTree ended)
    {
        (tree, finishStatement) = (null, null);
        statementEffect.Finish();
        optionList.Clear();
        GameCamera.Disallow(this);
        Close();
    }

    void IDialogueView.Apply(IDialogueActor actor, ActorState state)
    {
        if (!actors.TryGetValue(actor, out var shown))
        {
            // An actor that stands in the scene is used as it is; a template is copied onto the stage.
            var source = actor.Transform.SceneObject;
            actors[actor] = shown = new ShownActor(source.ActiveInTree ? source : source.Clone(stage), state);
            if (shown.Object != source)
                shown.Object.SetLayerOfTree(SceneObject.Layer);
        }
        shown.Apply(Materials.Get(state.Active.IsActive ? activeMaterial : inactiveMaterial));
        SortActors();
        if (isSkipping)
            shown.SkipMove();
    }

    void IDialogueView.Receive(DialogueNode sender, object message)
    {
        if (message is StatementMessage statement)
            ShowStatement(statement);
        else if (message is ChoiceMessage choice)
            ShowChoice((ChoiceNode)sender, choice);
        else if (message is SetWindowBackground.Message background)
            ShowBackground(background);
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        DialogueTree.DefaultView = this;
        nextButton.Clicks.Add(Advance);
        skipButton.Clicks.Add(Skip);
    }

    protected override void WhenEnabled()
    {
        // Actors forget their expressions while another window hides this one.
        foreach (var shown in actors.Values)
            shown.ShowExpression();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (ReferenceEquals(DialogueTree.DefaultView, this))
            DialogueTree.DefaultView = null;
        OnClose();
    }

    protected override void OnAnimatorFinish() => RemoveActors();

    protected override bool TryOpen() => tree != null;

    /// <summary>The back key goes on with the talk, which closes the window itself at its end.</summary>
    protected override bool TryClose()
    {
        if (tree == null)
            return true;
        GoOn();
        return false;
    }

    /// <summary>Finishes the statement that waits, or else the moves that may be skipped.</summary>
    void GoOn()
    {
        var finish = finishStatement;
        finishStatement = null;
        if (finish != null)
            finish();
        else
            new List<ShownActor>(actors.Values).Find(static shown => shown.CanSkipMove)?.SkipMove();
    }

    void ShowStatement(StatementMessage message)
    {
        finishStatement = message.Finish;
        if (isSkipping)
            GoOn();
        else
            ShowText(message.Actor, message.Statement.Key);
    }

    void ShowChoice(ChoiceNode node, ChoiceMessage message)
    {
        isSkipping = false;
        ShowText(message.Actor, message.Question.Key, isQuestion: true);
        for (var i = 0; i < message.Options.Count; i++)
        {
            var option = node.EvaluatedOption = message.Options[i];
            optionList.GetItem<UIDialogueOption>(i).Init(option, () =>
            {
                optionList.Clear();
                message.Choose(option);
            });
        }
    }

    void ShowText(IDialogueActor speaker, string key, bool isQuestion = false)
    {
        optionList.Clear();
        nextButton.SceneObject.SetActive(!isQuestion);
        skipButton.SceneObject.SetActive(!isQuestion);
        textBox.SetActive(key.Length > 0);
        statementEffect.Do(statementText, key.Length > 0 ? key.Localize() : "");
        foreach (var (actor, stands) in actors)
            LivelyPortrait.SetSpeech(stands.Object, actor == speaker ? () => statementEffect.IsRunning : null);
        var shown = speaker != null ? actors.GetValueOrDefault(speaker) : null;
        nameHolder.SceneObject.SetActive(shown != null);
        if (shown != null)
            nameHolder.Show(shown.Side, (shown.State.Name.Length > 0 ? shown.State.Name : speaker.ActorName).Localize());
    }

    void ShowBackground(SetWindowBackground.Message message)
    {
        foreach (var (flag, background) in backgrounds)
            background.SetActive(message.Type.HasFlag(flag));
        picture.Sprite = message.Picture;
        picture.SceneObject.SetActive(message.Picture != null);
    }

    /// <summary>Draws actors by their order, and among equals the active ones in front.</summary>
    void SortActors()
    {
        var sorted = new List<ShownActor>(actors.Values).FindAll(shown => shown.Object.Transform.Parent == stage);
        sorted.StableSort(static (a, b) => a.Depth.CompareTo(b.Depth));
        for (var i = 0; i < sorted.Count; i++)
            sorted[i].Object.Transform.SiblingIndex = i;
    }

    void RemoveActors()
    {
        foreach (var shown in actors.Values)
            if (shown.Object != null && shown.Object.Transform.Parent == stage)
                DestroyNow(shown.Object);
        actors.Clear();
    }

    sealed class ShownActor(SceneObject actor, ActorState state)
    {
        IDialogueActorPosition appliedPosition;
        string appliedExpression = "";

        public SceneObject Object => actor;
        public ActorState State => state;
        public (int, bool) Depth => (state.Position?.Order ?? 0, state.Active.IsActive);
        public string Side => state.Position?.GetReferencePosition() is { } place && (place.Anchor.X, place.Offset.X).CompareTo((0.5f, 0f)) > 0 ? "Right" : "Left";

        public bool CanSkipMove => state.Position is IAnimatedDialogueActorPosition { CanSkip: true }
            && actor.Get<AnimatedDialogueActor>() is var moving && moving != null && moving.IsAnimationActive;

        public void Apply(Material material)
        {
            foreach (var image in actor.GetAllBelow<Image>(true))
                image.Material = material;
            if (state.Expression != appliedExpression)
                ShowExpression();
            if (actor.Get<IDialogueActorWithPosition>() is not { } placed)
                return;
            placed.IsVisible = state.IsVisible;
            if (state.Position != null && state.Position != appliedPosition)
                placed.Position = appliedPosition = state.Position;
        }

        public void ShowExpression()
        {
            appliedExpression = state.Expression;
            if (appliedExpression.Length > 0)
                actor.Get<IDialogueActorWithExpressions>()?.SetExpression(appliedExpression);
        }

        public void SkipMove()
        {
            if (CanSkipMove)
                ((IAnimatedDialogueActorPosition)state.Position).Skip();
        }
    }
}
