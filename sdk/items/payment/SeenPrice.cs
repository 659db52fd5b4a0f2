namespace Vantor.SDK;

/// <summary>
/// Keeps gems from being spent by accident. A button that shows a price in gems takes a press only after it has shown that price, or a higher
/// one, in the same place for a second. <see cref="Payment"/> asks before a click takes more gems than its button showed when the press began. What
/// a small button shows is easily overlooked, so it always asks.
/// </summary>
public static class SeenPrice
{
    /// <summary>The seconds that a player needs to see what a button costs.</summary>
    const float ReadingTime = 1;

    const float LookInterval = 0.1f;

    /// <summary>The width of the narrowest button that counts as large.</summary>
    const float LargeWidth = 100;

    static readonly Dictionary<Button, Sight> sights = [];
    static readonly List<Button> gone = [];
    static readonly List<UiPainter> parts = [];
    static float nextLook, disturbed = float.MinValue;
    static double read;
    static string gemInText;

    /// <summary>The gems that may be taken without a question. There is no limit while no click is handled.</summary>
    public static double Limit => PointerHub.Clicked == null ? double.PositiveInfinity : read;

    /// <summary>The seconds until the button of an object takes a press; 0 or less when it does, and for a button without a price in gems.</summary>
    public static float TimeLeft(SceneObject shown)
    {
        var button = shown.GetAbove<Button>();
        if (button == null || GemsOn(button) <= 0)
            return 0;
        var since = sights.TryGetValue(button, out var sight) ? sight.Since : FrameTime.RealNow;
        return Math.Max(since, disturbed) + ReadingTime - FrameTime.RealNow;
    }

    /// <summary>Returns the price in gems that a button shows, or 0.</summary>
    public static double GemsOn(Button button)
    {
        parts.Clear();
        button.SceneObject.GetAllBelow(parts);
        if (!parts.Exists(part => part.Enabled && IsGem(part) && part.SceneObject.GetAbove<Button>() == button))
            return 0;
        double most = 0;
        foreach (var part in parts)
            if (part is Text { Enabled: true } label)
                most = Math.Max(most, NumberIn(label.text, label is SpriteText));
        return most;
    }

    static bool IsGem(UiPainter part) => part switch
    {
        Image image => image.Sprite != null && image.Sprite == Item.Gem.Icon,
        SpriteText text => text.Shows(gemInText ??= $":{Item.Gem.ObjectName}:"),
        _ => false,
    };

    /// <summary>Returns the last number in a text, or 0. Only a price among words has letters beside it; times and discounts are no prices.</summary>
    static double NumberIn(string text, bool amongWords)
    {
        var (number, isEnded) = (0.0, false);
        foreach (var letter in text)
            if (char.IsAsciiDigit(letter))
                (number, isEnded) = ((isEnded ? 0 : number * 10) + letter - '0', false);
            else if (!amongWords && (char.IsLetter(letter) || letter is '%' or '/' or ':'))
                return 0;
            else if (!char.IsWhiteSpace(letter))
                isEnded = true;
        return number;
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    static void Start()
    {
        GameLoop.Add(FramePhase.Layout, 20, Look);
        PointerHub.Pressing += OnPress;
        // What lay behind a window or a video appears when that closes, and whoever has just paid does not mean to pay again at once.
        WindowBase.OnClosed += static _ => disturbed = FrameTime.RealNow;
        AdsVantor.OnVideoShown += static (_, _, _) => disturbed = FrameTime.RealNow;
        PlayerItems.OnAddOrRemoveItems += static (id, count) =>
        {
            if (count < 0 && id == Item.GemID)
                disturbed = FrameTime.RealNow;
        };
    }

    static void OnPress(SceneObject pressed, PointerEvent press)
    {
        var button = pressed.Get<Button>();
        read = button != null && button.Transform is RectTransform { Size.X: >= LargeWidth } ? GemsOn(button) : 0;
        if (read > 0 && TimeLeft(pressed) > 0)
            press.Eligible = false;
    }

    static void Look()
    {
        if (FrameTime.RealNow < nextLook)
            return;
        nextLook = FrameTime.RealNow + LookInterval;
        foreach (var button in Button.Shown)
            if (GemsOn(button) is > 0 and var gems)
                See(button, gems);
        foreach (var (button, sight) in sights)
            if (sight.LastSeen < FrameTime.RealNow)
                gone.Add(button);
        foreach (var button in gone)
            sights.Remove(button);
        gone.Clear();
    }

    static void See(Button button, double gems)
    {
        var area = (RectTransform)button.Transform;
        var place = area.ToWorld(new(area.Rect.Center, 0));
        // A button may pulse and tremble, but not leave its place.
        var reach = Math.Min(area.Size.X, area.Size.Y) * area.WorldScale.X / 3;
        if (!sights.TryGetValue(button, out var sight) || gems > sight.Gems || Vector3.Distance(place, sight.Place) > reach)
            sight = new(FrameTime.RealNow, place, gems, 0);
        sights[button] = sight with { Gems = gems, LastSeen = FrameTime.RealNow };
    }

    /// <param name="Since">When the button came to its place or its price last rose.</param>
    readonly record struct Sight(float Since, Vector3 Place, double Gems, float LastSeen);
}
