namespace Vantor.SDK;

/// <summary>Runs the bound action when the button is clicked. Without an action the button is grey and ignores clicks.</summary>
public class BindButton : BindLabel<Action, Button>
{
    protected override void Render()
    {
        target.Clicks.Clear();
        var canClick = Value != null;
        if (canClick)
            target.Clicks.Add(Click);
        if (target.Interactable == canClick)
            return;
        target.Interactable = canClick;
        var picture = target.SceneObject.Get<Image>();
        if (picture != null)
            GUIManager.ToggleSpriteMode([picture], canClick ? SpriteMode.Normal : SpriteMode.Grayscale);
    }

    // Invokes the current action, which may differ from the one at the last render.
    void Click() => Value?.Invoke();
}
