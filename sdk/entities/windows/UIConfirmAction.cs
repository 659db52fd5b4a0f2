/*
 * Puts the question whether a carried map object stays, and passes the answer to Map.
 * OnConfirmUIRequested calls UpdateConfirmUI, which prepares the custom buttons and then shows or
 * hides the bubbles, or opens or closes the window. Yes ends in Accept, while cancel and the back
 * key end in Cancel. Bubbles call these two directly; the window modes get them through OnConfirm
 * and OnCancel, which Init fills.
 */
namespace Vantor.SDK;

/// <summary>Asks the player whether a carried map object stays where it is now: in a window, or with bubbles over the object.</summary>
public partial class UIConfirmAction : WindowBase, IViewModel
{
    public enum Modes
    {
        /// <summary>A window with two fixed buttons and a question.</summary>
        Fields = 0,

        Bubbles = 1,

        /// <summary>A window whose view is bound to the values of this class.</summary>
        Bindings = 2,
    }

    [Stored, Description("shown with fixed fields, as bubbles, or through bindings")] Modes dataMode = Modes.Bindings;

    [Stored, Description("only for the mode Fields")]
    Button confirmButton, cancelButton;

    [Stored, Description("only for the mode Fields")]
    Text question;

    [Stored, Description("the buttons between yes and cancel")]
    CustomButton[] customButtons = [];

    [Stored] int bubblePriority;

    [Stored, Description("the bubble of a button; left out, the standard one")]
    BubbleIcon okBubble, customBubble, cancelBubble;

    public static UIConfirmAction Instance { get; private set; }

    public BDString Title { get; } = new();
    public BDAction OnConfirm { get; } = new();
    public BDAction OnCancel { get; } = new();
    public BDList<CustomButton> CustomButtons { get; } = new();

    public void AddButton(BubbleGroup group, Icons icon, Action action)
    {
        var template = icon == Icons.ok ? okBubble : icon == Icons.cancel ? cancelBubble : customBubble;
        var bubble = template != null ? group.AddPrefab(template) : group.AddPrefab<BubbleIcon>(BubbleType.Button);
        bubble.Set(icon.GetSprite());
        bubble.AddOnClick(action);
    }

    /// <summary>
    /// Needs the button's Init to have run, since that sets Active, Icon and Action.
    /// </summary>
    public void AddButton(BubbleGroup group, CustomButton button)
    {
        if (button.Active)
            AddButton(group, button.Icon, button.Action);
    }

    public void Init(Action onConfirm, Action onCancel = null, string questionTag = "")
    {
        Title.Value = questionTag.Localize();
        OnConfirm.Value = onConfirm;
        // Wrapped, so that OnCancel holds an action even when the caller gives none.
        OnCancel.Value = () => onCancel?.Invoke();
        if (dataMode == Modes.Fields)
            question.text = Title.Value;
    }

    /// <summary>Shows or hides the question for the selected map object.</summary>
    public void UpdateConfirmUI(bool isVisible)
    {
        var selected = Map.CurrentSelected;
        // A request to show the question while nothing is selected is handled as one to hide it.
        isVisible &= selected != null;
        // Comes before the list and the bubbles are built, because both depend on the Active that
        // Init sets for the present selection.
        foreach (var button in customButtons)
            if (isVisible)
                button.Init();
            else
                button.Deinit();
        if (isVisible)
            CustomButtons.Value = [.. Array.FindAll(customButtons, static button => button.Active)];

        if (dataMode == Modes.Bubbles)
            UpdateBubbles(selected, isVisible);
        else if (!isVisible)
            Close();
        else
        {
            Open();
            Init(Accept, Cancel, "replace");
        }
    }

    protected override void WhenCreated()
    {
        Instance = this;
        base.WhenCreated();
        Map.OnConfirmUIRequested += UpdateConfirmUI;
        GUIManager.OnReturn += CancelUnlessClosed;
        if (dataMode != Modes.Fields)
            return;
        // Passes the BDAction itself, not its present value, so that a click runs the action that
        // Init stored last.
        confirmButton.Clicks.Add(() => CloseAndRun(OnConfirm));
        cancelButton.Clicks.Add(() => CloseAndRun(OnCancel));
    }

    protected override void WhenDestroyed()
    {
        Map.OnConfirmUIRequested -= UpdateConfirmUI;
        GUIManager.OnReturn -= CancelUnlessClosed;
        base.WhenDestroyed();
    }

    static void Accept() => Map.Instance.DragAccept(false);

    static void Cancel()
    {
        if (!Map.Instance.DragCancel(false))
            FloatingGUI.AnswerRefusal();
    }

    /// <summary>The back key puts a carried object back, as the cancel button does, unless it has closed a window.</summary>
    static void CancelUnlessClosed(bool wasAnyOpened)
    {
        // In the next frame, because others ask for this press whether something is carried.
        if (!wasAnyOpened)
            Delay.Call(static () =>
            {
                // Checked inside the delayed call, since the map may have gone between the key
                // press and the next frame.
                if (Map.Instance != null)
                    Cancel();
            });
    }

    void CloseAndRun(BDAction answer)
    {
        // Closes first, so that an answer which brings the question up again does not have it
        // closed straight after.
        Close();
        answer.Value?.Invoke();
    }

    void UpdateBubbles(IMapObject selected, bool isVisible)
    {
        var node = selected == null ? null : Bubbles.GetBubbleNode(selected.transform);
        if (node == null)
            return;
        // A group that is still there and not being removed is left alone, so repeated requests do
        // not add the buttons twice. Its buttons thus stay those that were active when it was
        // built. A group already on its way out is replaced by a new one, with ok first, the
        // custom buttons next and cancel last.
        if (!isVisible)
            node.GroupRemove(this, 0, 0.1f);
        else if (node.GroupFind(this) is not { IsRemoved: false })
        {
            var group = node[this, bubblePriority, true];
            AddButton(group, Icons.ok, Accept);
            foreach (var button in customButtons)
                AddButton(group, button);
            AddButton(group, Icons.cancel, Cancel);
        }
    }
}
