namespace Vantor.Game;

/// <summary>
/// Gives bubbles a size that matches the buttons of the interface in windows of any shape. It changes less than that of the land: from afar they
/// still can be read, and from near they do not hide it.
/// </summary>
public sealed class BubblesFitInterface : SceneComponent
{
    [Stored, Description("their size, in units of the interface, where a cell has a size of 1; it grows with the root of the cell's size")]
    float size = 10;

    protected override void WhenEnabled() => Bubbles.ModifyBubbleScale += Fit;

    protected override void WhenDisabled() => Bubbles.ModifyBubbleScale -= Fit;

    void Fit(ref float scale)
    {
        if (GameCamera.Camera != null && GUIManager.RectTransform != null)
            scale = size * MathF.Sqrt(GameCamera.Camera.Size * 2 / GUIManager.RectTransform.Size.Y);
    }
}
