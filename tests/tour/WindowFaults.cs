namespace Cloverfold.Tests;

/// <summary>Finds what breaks the rules of the look in a window that has come to rest on a screen 720 pixels high.</summary>
static class WindowFaults
{
    const float LeastFontSize = 18, Tolerance = 6;

    public static IEnumerable<string> Find(SceneObject window)
    {
        foreach (var fault in Windows.FindTextFaults(window))
            yield return fault;
        foreach (var label in window.GetAllBelow<Text>())
            if (label.Enabled && label.text.Trim() != "" && FindFault(label) is { } fault)
                yield return $"{PlaceOf(label, window)}: '{label.text}' {fault}";
        foreach (var image in window.GetAllBelow<Image>())
            if (image.Enabled && image.Sprite == null && image.Color == Color.White && image.Area.Size is { X: > 8, Y: > 8 })
                yield return $"{PlaceOf(image, window)} does not have a picture";
        foreach (var button in window.GetAllBelow<Button>())
            if (button.Enabled && button.Interactable && !CoversScreen(button) && button.SceneObject.Get<IPointerEnter>() == null)
                yield return $"{PlaceOf(button, window)} does not answer the resting pointer";
        foreach (var painter in window.GetAllBelow<UiPainter>())
            if (painter.Enabled && !CoversScreen(painter) && painter.SceneObject.GetAbove<Mask>() == null && SticksOut(painter))
                yield return $"{PlaceOf(painter, window)} sticks out of the screen";
        foreach (var list in window.GetAllBelow<ScrollView>())
            if (list.Enabled && !CoversScreen(list) && Overflows(list) && list.SceneObject.GetBelow<ScrollBar>(true) == null)
                yield return $"{PlaceOf(list, window)} does not show that it scrolls";
    }

    static string FindFault(Text label)
    {
        var size = label.ShownSize;
        var scale = MathF.Abs(label.Transform.WorldScale.Y / GUIManager.RectTransform.WorldScale.Y);
        // Half a pixel is left for what pulses. The merge board shrinks to a very narrow screen.
        if (GameLoop.ScreenSize.X >= 1024 && scale > 0.01f && size * scale < LeastFontSize - 0.5f)
            return $"is only {size * scale:0.#} px";
        var layout = TextLayout.Shared;
        layout.Take(label.text, label.Font, label.Style, label.RichText);
        var width = layout.Break(size);
        if (width <= label.Area.Size.X + 1)
            return null;
        if (label.OverflowX != OverflowX.Wrap)
            return label.BestFit && width > label.Area.Size.X + Tolerance ? "is wider than its place" : null;
        if (label.Transform.Parent.SceneObject.Get<Button>() != null && label.ObjectName == "Label")
            return "breaks over two lines on its button";
        foreach (var word in label.text.Split(' ', '\n', '-'))
        {
            layout.Take(word, label.Font, label.Style, label.RichText);
            if (!word.Contains('<') && layout.Break(size) > label.Area.Size.X + 1)
                return "breaks inside a word";
        }
        return null;
    }

    /// <summary>Ornaments may stick out, but neither texts nor buttons.</summary>
    static bool SticksOut(UiPainter painter)
    {
        if (painter is Text { text: "" } || (painter is not Text && painter.SceneObject.Get<Button>() == null))
            return false;
        var part = painter is Text label ? label.LettersRect : ((RectTransform)painter.Transform).Rect;
        var edge = GUIManager.RectTransform.Size / 2 + new Vector2(Tolerance);
        var (low, high) = (OnScreen(part.Min), OnScreen(part.Max));
        return low.X < -edge.X || low.Y < -edge.Y || high.X > edge.X || high.Y > edge.Y;

        Vector3 OnScreen(Vector2 point) => GUIManager.RectTransform.ToLocal(painter.Transform.ToWorld(new(point, 0)));
    }

    static bool CoversScreen(SceneComponent part) => part.Transform is RectTransform { Size.X: > 900 };

    static bool Overflows(ScrollView list) => (list.Horizontal && list.VisiblePart.X < 0.98f) || (list.Vertical && list.VisiblePart.Y < 0.98f);

    static string PlaceOf(SceneComponent part, SceneObject window)
    {
        var path = "";
        for (var at = part.Transform; at != window.Transform; at = at.Parent)
            path = "/" + at.ObjectName + path;
        return window.ObjectName + path;
    }
}
