namespace Vantor.SDK;

public static class ExBubbleButton
{
    /// <summary>Turns any bubble into a button with that action. Returns null without a bubble.</summary>
    public static BubbleButton AddOnClick(this Bubble bubble, Action action)
    {
        if (bubble == null)
            return null;
        var button = bubble.SceneObject.Get<BubbleButton>();
        if (button == null)
            button = bubble.SceneObject.Add<BubbleButton>();
        button.onClick = action;
        return button;
    }
}
