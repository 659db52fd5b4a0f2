namespace Vantor.SDK;

/// <summary>Finds the place nearest to where a floating message stands at which it is whole on the screen and covers no window's text.</summary>
static class MessagePlacement
{
    const float Step = 6;

    /// <param name="panel">What is moved. Its parent covers the screen.</param>
    /// <param name="plate">The visible part, centred on the panel.</param>
    public static void Adjust(RectTransform panel, RectTransform plate)
    {
        if (panel.Parent is not RectTransform screen)
            return;
        Layout.RebuildNow();
        var texts = TextsOfOpenWindows(screen);
        var half = plate.Size / 2;
        var middle = panel.Rect.Center;
        var min = screen.Rect.Min + half;
        var max = Vector2.Max(min, screen.Rect.Max - half);
        var wanted = Vector2.Clamp(new Vector2(panel.LocalPosition.X, panel.LocalPosition.Y) + middle, min, max);
        var best = (Place: wanted, Covered: Covered(wanted));
        for (var distance = Step; best.Covered > 0 && distance < screen.Size.Y; distance += Step)
            foreach (var y in (ReadOnlySpan<float>)[wanted.Y + distance, wanted.Y - distance])
                if (y >= min.Y && y <= max.Y && Covered(wanted with { Y = y }) is var covered && covered < best.Covered)
                    best = (wanted with { Y = y }, covered);
        panel.LocalPosition = new(best.Place - middle, 0);

        float Covered(Vector2 place)
        {
            var area = 0f;
            foreach (var text in texts)
            {
                var overlap = Vector2.Max(Vector2.Zero, Vector2.Min(text.Max, place + half) - Vector2.Max(text.Min, place - half));
                area += overlap.X * overlap.Y;
            }
            return area;
        }
    }

    static List<(Vector2 Min, Vector2 Max)> TextsOfOpenWindows(RectTransform screen)
    {
        var boxes = new List<(Vector2, Vector2)>();
        foreach (var window in WindowBase.Opened)
            foreach (var text in window.SceneObject.GetAllBelow<Text>())
            {
                if (!text.Enabled || text.text.Length == 0)
                    continue;
                var letters = text.LettersRect;
                var a = screen.ToLocal(text.Transform.ToWorld(new(letters.Min, 0)));
                var b = screen.ToLocal(text.Transform.ToWorld(new(letters.Max, 0)));
                boxes.Add((Vector2.Min(new(a.X, a.Y), new(b.X, b.Y)), Vector2.Max(new(a.X, a.Y), new(b.X, b.Y))));
            }
        return boxes;
    }
}
