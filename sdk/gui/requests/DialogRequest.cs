namespace Vantor.SDK;

/// <summary>Requests a dialog made of elements. The request succeeds when a button is pressed.</summary>
public class DialogRequest : Request<DialogRequest>
{
    DialogRequest(IReadOnlyList<GUIController.DialogElement> _elements) => Elements = _elements;

    public IReadOnlyList<GUIController.DialogElement> Elements { get; }
    public string Title { get; private set; }

    /// <summary>Asked before the dialog closes.</summary>
    public GUIController.TryCloseDelegate CloseConfirm { get; private set; }

    public static DialogRequest Create(IReadOnlyList<GUIController.DialogElement> _elements) => new(_elements);

    public DialogRequest SetTitle(string _title)
    {
        Title = _title;
        return this;
    }

    public DialogRequest SetCloseConfirm(GUIController.TryCloseDelegate _closeConfirm)
    {
        CloseConfirm = _closeConfirm;
        return this;
    }
}
