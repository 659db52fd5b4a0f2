namespace Vantor.SDK;

/// <summary>Lets a button do what the value says; without an action it is grey and takes no clicks.</summary>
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

    // The action of this moment, not of the last draw.
    void Click() => Value?.Invoke();
}
