/*
 * Opens two dialogs and a plain message. The buttons of Ask and its close callback report through
 * Tell, which localizes a key and shows the text, while Name shows what the player typed.
 */
namespace Vantor.Samples;

/// <summary>Shows dialogs, hints and messages as any module may ask for them.</summary>
public sealed class DialogSample : SceneComponent
{
    public void Ask() => GUIController.ShowDialog("sample_ask_title".Localize(),
    [
        GUIController.AddTextLabel("sample_ask".Localize()),
        GUIController.AddButtonRed("sample_no".Localize(), () => Tell("sample_no")),
        GUIController.AddButtonDefault("sample_yes".Localize(), () => Tell("sample_yes")),
    ], () => Tell("sample_closed"));

    public void Name()
    {
        // Both callbacks capture this variable: the input field writes it and the confirm button
        // reads it when pressed. Confirming without typing uses the initial empty text.
        var name = "";
        GUIController.ShowDialog("sample_name".Localize(),
        [
            GUIController.AddTextInput("sample_name_hint".Localize(), text => name = text),
            GUIController.AddButtonConfirm(() => Messages.Show(Text.Escape(name), 2.5f)),
        ]);
    }

    public void Message() => Tell("sample_message");

    static void Tell(string key) => Messages.Show(key.Localize(), 2.5f);
}
