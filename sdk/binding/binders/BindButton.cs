namespace Vantor.SDK;

/// <summary>Lets a button do what the value says; without an action it takes no clicks.</summary>
public class BindButton : BindLabel<Action, Button>
{
    protected override void Render()
    {
        target.Clicks.Clear();
        target.Interactable = Value != null;
        if (target.Interactable)
            target.Clicks.Add(Click);
    }

    // The action of this moment, not of the last draw.
    void Click() => Value?.Invoke();
}
