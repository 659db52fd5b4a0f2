namespace Vantor.SDK;

/// <summary>
/// Lets any module request a dialog, a hint or a screen without knowing what shows it. The views subscribe to the events, and
/// without a subscriber nothing happens.
/// </summary>
public static partial class GUIController
{
    public delegate void CallDialogDelegate(IReadOnlyList<DialogElement> list, string _title, Action onCancel, Action onRefresh,
        TryCloseDelegate closeConfirm);

    /// <param name="canClose">False keeps the dialog open.</param>
    public delegate void TryCloseDelegate(out bool canClose);

    const string UndefinedPayment = "ui_dialog_items_undefined";

    public static event Action<IReadOnlyList<DialogElement>, string, Action, Action> CallDialog;
    public static event CallDialogDelegate CallDialogWithConfirm;

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Init()
    {
        CallDialogWithConfirm += SendDialog;
        Messages.OnDialogRequested += ShowMessageDialog;
    }

    /// <summary>Shows a dialog of the elements, in their order.</summary>
    /// <param name="onCancel">Runs when the player closes it without pressing a button.</param>
    /// <param name="onTryClose">Asked before it closes.</param>
    public static void ShowDialog(string title, IReadOnlyList<DialogElement> dialogElements, Action onCancel = null, Action onRefresh = null,
        TryCloseDelegate onTryClose = null)
    {
        CallDialog?.Invoke(dialogElements, title, onCancel, onRefresh);
        CallDialogWithConfirm?.Invoke(dialogElements, title, onCancel, onRefresh, onTryClose);
    }

    static void SendDialog(IReadOnlyList<DialogElement> list, string title, Action onCancel, Action onRefresh, TryCloseDelegate closeConfirm)
    {
        if (list == null)
            return;
        var request = DialogRequest.Create(list).SetTitle(title).SetCloseConfirm(closeConfirm);
        OnCancelled(request, onCancel);
        RequestManager.SendRequest(request, typeof(GUIController));
    }

    static void ShowMessageDialog(string _title, Action<int> _result, string _message, IEnumerable<ILabeledIcon> _icons, bool _isQueued,
        string[] _buttons)
    {
        List<DialogElement> elements = [];
        if (_icons != null)
            elements.Add(AddItemsList(_message, _icons));
        else if (_message != null)
            elements.Add(AddTextLabel(_message));
        for (var i = 0; i < _buttons.Length; i++)
        {
            var index = i;
            elements.Add(_buttons[i] != "" ? AddButtonDefault(_buttons[i], Answer) : AddButtonConfirm(Answer));
            void Answer() => _result?.Invoke(index);
        }
        var request = DialogRequest.Create(elements).SetTitle(_title);
        OnCancelled(request, () => _result?.Invoke(-1));
        if (_isQueued)
            Delay.CallInQueueLate(Send, conditions: QueueConditionUndisturbed.AddTo(null));
        else
            Send();

        void Send() => RequestManager.SendRequest(request, typeof(Messages));
    }

    static void OnCancelled(DialogRequest request, Action action) => RequestUtilities.OnComplete(request, result =>
    {
        if (result == RequestResult.Cancelled)
            action?.Invoke();
    });
}
