namespace Vantor.SDK;

/// <summary>Base of list entries that are a button with one action.</summary>
public abstract class SimpleButtonItem : GUIItem
{
    [Description("the button on the same object when none is set")]
    public Button button;

    public override void Deinit()
    {
        if (button != null)
            button.Clicks.Clear();
        base.Deinit();
    }

    /// <summary>Replaces the click handlers of the button.</summary>
    protected void BindClick(Action onClick)
    {
        if (button == null)
            button = SceneObject.Get<Button>();
        button.Clicks.Clear();
        button.Clicks.Add(() => onClick?.Invoke());
    }
}
