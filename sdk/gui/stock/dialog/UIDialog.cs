namespace Vantor.SDK;

/// <summary>
/// The window for all dialogs. It converts each element of a request to a record and shows that with a pooled part. A newer request covers the
/// current one, which is shown again afterwards.
/// </summary>
public partial class UIDialog : WindowBase, IWindowRequestHandler<DialogRequest>
{
    [Stored] SceneObject titleObject;
    [Stored] Text titleText;

    [Stored, Description("holds all parts but buttons and backgrounds")]
    Transform elementPanel;

    [Stored] Transform buttonPanel, backgroundPanel;

    [Stored, Description("which template shows which kind of record")]
    TypeLink[] links = [];

    [Stored, MayBeLeftOut, Description("hidden for requests that want to be asked before they close")]
    SceneObject closeButton;

    [Description("holds the parts that show a character; the element panel when none is set")]
    [Stored] Transform characterPanel;

    [Description("how far the window moves aside while it shows a character")]
    [Stored] Vector2 characterShift;

    readonly List<TypeLink> existing = [], pool = [];
    readonly List<DialogRequest> requestStack = [];
    DialogRequest requestActive;
    int closings;

    public Text TitleText => titleText;

    /// <summary>The title of the present request.</summary>
    public string TitleString { get; set; }

    bool IWindowRequestHandler<DialogRequest>.CanOpen(DialogRequest _request) => CheckCanOpen() && _request.Elements is { Count: > 0 };

    public void Open(DialogRequest _request, out WindowBase _window)
    {
        _window = this;
        Open(_request);
    }

    public void Open(DialogRequest _request)
    {
        if (!IsOpened && !Open())
        {
            _request.Complete(RequestResult.Failure);
            return;
        }
        if (requestActive != null)
            requestStack.Add(requestActive);
        requestActive = null;
        ObservableUtilities.OnComplete(_request, Completed);
        SetActive(_request);
    }

    /// <summary>Completes the request successfully and then runs the action. Buttons call it.</summary>
    public void CompleteRequest(Action continueAction)
    {
        if (requestActive == null)
            return;
        End(RequestResult.Success);
        continueAction?.Invoke();
    }

    /// <summary>Presses the last green button, as the Enter key does in a text field.</summary>
    public void PressDefaultButton()
    {
        if (existing.FindLast(static link => link.DataType.Type == typeof(ButtonDefault) || link.DataType.Type == typeof(ButtonConfirm)) is { } link)
            ((UIDialogButton)link.Prefab).Press();
    }

    public void CancelRequest()
    {
        if (requestActive != null)
            End(RequestResult.Cancelled);
    }

    /// <summary>
    /// Returns an action that closes the dialog, unless it has closed in the meantime. A part calls it after work that may end its request and
    /// open another one.
    /// </summary>
    public Action PrepareClose()
    {
        var closingsBefore = closings;
        return () =>
        {
            if (this != null && closings == closingsBefore)
                Close();
        };
    }

    public override void OnClose()
    {
        closings++;
        var request = requestActive;
        requestActive = null;
        if (request is { IsComplete: false })
            request.Complete(RequestResult.Cancelled);
        while (requestActive == null && requestStack.Count > 0)
        {
            var covered = requestStack[^1];
            requestStack.RemoveAt(requestStack.Count - 1);
            if (covered.IsComplete)
                continue;
            if (Open() || IsOpened)
                SetActive(covered);
            return;
        }
    }

    protected override bool TryClose()
    {
        if (requestActive?.CloseConfirm == null)
            return true;
        requestActive.CloseConfirm(out var canClose);
        return canClose;
    }

    void End(RequestResult result)
    {
        var request = requestActive;
        request.Complete(result);
        // Closing the window may have brought back a covered request.
        if (requestActive == request)
            requestActive = null;
    }

    void Completed(DialogRequest request)
    {
        foreach (var element in request.Elements)
            element?.OnComplete(request.Result);
        requestStack.Remove(request);
        if (requestActive == request && this != null)
            Close();
    }

    void SetActive(DialogRequest request)
    {
        requestActive = request;
        foreach (var used in existing)
            used.Prefab.SceneObject.SetActive(false);
        pool.AddRange(existing);
        existing.Clear();
        closeButton.SetActive(request.CloseConfirm == null);
        TitleString = request.Title;
        titleObject.SetActive(!string.IsNullOrEmpty(TitleString));
        titleText.text = TitleString;
        var records = Convert(request.Elements);
        if (characterPanel != null)
            ((RectTransform)Transform).AnchoredPosition = records.Exists(IsCharacter) ? characterShift : Vector2.Zero;
        foreach (var record in records)
        {
            Pull(record);
            // A timer that has run out may end the request, or show another one, from within its part.
            if (requestActive != request)
                return;
        }
    }

    static bool IsCharacter(Data record) => record is Mob or MobButton;

    Transform PanelFor(Data record) => record switch
    {
        UIDialogButton.Data => buttonPanel,
        IBackground => backgroundPanel,
        _ => characterPanel != null && IsCharacter(record) ? characterPanel : elementPanel,
    };

    /// <summary>Gets a part for a record: an idle one of exactly that kind, or else a new one.</summary>
    void Pull(Data record)
    {
        var kind = record.GetType();
        var link = pool.Find(idle => idle.DataType.Type == kind);
        if (link != null)
        {
            pool.Remove(link);
            link.Prefab.Transform.MoveToLast();
        }
        else
        {
            var template = Array.Find(links, known => known.DataType.Type == kind)?.Prefab;
            if (template == null)
                throw new InvalidOperationException($"The dialog has no part for {kind.Name}: add one to its links.");
            link = new TypeLink { DataType = new TypeSerialized(kind), Prefab = template.SceneObject.Clone(PanelFor(record), active: false).Get<UIDialogPart>() };
        }
        existing.Add(link);
        link.Prefab.SceneObject.SetActive(true);
        link.Prefab.Init(this, record);
    }

    /// <summary>A kind of record and the part that shows it.</summary>
    public class TypeLink
    {
        [TypeSerialisedFilter(typeof(Data))] public TypeSerialized DataType = new();
        public UIDialogPart Prefab;
    }
}
