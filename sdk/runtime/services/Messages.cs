namespace Vantor.SDK;

/// <summary>
/// Short messages and dialogs for any module. The views subscribe to the events; without a subscriber, calls do nothing.
/// </summary>
public static class Messages
{
    public delegate void OnMessageDelegate(string _message, float _duration);

    public delegate void OnDialogDelegate(string _title, Action<int> _onResult, string _message, IEnumerable<ILabeledIcon> _icons,
        bool _isQueued, string[] _buttons);

    public static event OnMessageDelegate OnMessageShowRequested;
    public static event Action OnMessageHideRequested;
    public static event OnDialogDelegate OnDialogRequested;

    /// <summary>Shows a floating text for some seconds.</summary>
    public static void Show(string _message, float _duration) => OnMessageShowRequested?.Invoke(_message, _duration);

    /// <summary>Removes the text that is shown now.</summary>
    public static void Hide() => OnMessageHideRequested?.Invoke();

    /// <summary>Shows a dialog at once, with a button for each text. An empty text gives the default confirmation button.</summary>
    /// <param name="_onResult">Receives the index of the pressed button, or -1 if the dialog was cancelled.</param>
    public static void ShowDialog(string _title, Action<int> _onResult, string _message, IEnumerable<ILabeledIcon> _icons,
        params string[] _buttons) => OnDialogRequested?.Invoke(_title, _onResult, _message, _icons, false, _buttons);

    public static void ShowDialog(string _title, Action<int> _onResult, IEnumerable<ILabeledIcon> _icons, params string[] _buttons) =>
        ShowDialog(_title, _onResult, null, _icons, _buttons);

    public static void ShowDialog(string _title, Action<int> _onResult, string _message, params string[] _buttons) =>
        ShowDialog(_title, _onResult, _message, null, _buttons);

    /// <summary>As <see cref="ShowDialog(string, Action{int}, string, IEnumerable{ILabeledIcon}, string[])"/>, but when the screen is free.</summary>
    public static void ShowDialogQueued(string _title, Action<int> _onResult, string _message, IEnumerable<ILabeledIcon> _icons,
        params string[] _buttons) => OnDialogRequested?.Invoke(_title, _onResult, _message, _icons, true, _buttons);

    public static void ShowDialogQueued(string _title, Action<int> _onResult, IEnumerable<ILabeledIcon> _icons, params string[] _buttons) =>
        ShowDialogQueued(_title, _onResult, null, _icons, _buttons);

    public static void ShowDialogQueued(string _title, Action<int> _onResult, string _message, params string[] _buttons) =>
        ShowDialogQueued(_title, _onResult, _message, null, _buttons);
}
