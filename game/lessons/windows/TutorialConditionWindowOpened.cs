/*
 * Completes when a window of the wanted class opens, or, without a class or with exclude, when a
 * suitable other one does. Only a named class without exclude can be satisfied by a window that is
 * already open; in the other cases Begin just subscribes Check, which judges each window opened
 * later.
 */
namespace Vantor.Game;

/// <summary>Waits until a window opens.</summary>
public class TutorialConditionWindowOpened : TutorialCondition
{
    [Description("the class of the window; without it, any window that is no popup")]
    public TypeSerialized WindowType;

    [Description("it waits for any other window")]
    public bool exclude;

    Type Wanted => WindowType;

    protected override void Begin()
    {
        if (Wanted != null && !exclude && GUIManager.GetOpened(Wanted) is { isClosing: false })
            Complete();
        else
            GUIManager.OnWindowOpened += Check;
    }

    protected override void End() => GUIManager.OnWindowOpened -= Check;

    protected override string Autoname() => ": " + (Wanted == null ? "Any" : exclude ? "Any but " + Wanted.Name : Wanted.Name);

    void Check(WindowBase window)
    {
        var isThatType = window.GetType() == Wanted;
        // The class must match exactly, a derived one does not. Without a class isThatType is
        // false, so only the popup flag decides.
        if (Wanted != null && !exclude ? isThatType : !isThatType && !window.Settings.HasFlag(WindowSettings.Popup))
            Complete();
    }
}
