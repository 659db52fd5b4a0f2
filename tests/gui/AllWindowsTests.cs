/*
 * Shows the windows of one scene, one at a time and in each available language, and looks for
 * windows that are too large, texts that do not fit and closing animations that would not report
 * their end. Mistakes are collected and reported together at the end, so one run names them all.
 */
namespace Cloverfold.Tests;

public class AllWindowsTests
{
    /// <summary>Each window is shown on the smallest canvas, with its default texts.</summary>
    [PlayTest(WithGameContent = true)]
    public void Every_window_fits_has_room_for_its_texts_and_can_go()
    {
        var window = (HeadlessWindow)App.Window;
        (window.Width, window.Height) = (960, 720);
        SceneStore.Load("windows", additive: false);
        Play.Wait(0.3f);
        // A set, because a window that is too large would otherwise be listed again for each
        // language.
        var mistakes = new SortedSet<string>();
        foreach (var language in Language.AvailableLanguageCodes)
        {
            Language.SwitchLanguage(language);
            foreach (var shown in WindowBase.ExistingOrdered)
            {
                shown.SceneObject.SetActive(true);
                Play.Frames(2);
                // Leaves a margin of 40 in both directions on the canvas of 960 × 720.
                if (shown.Transform is RectTransform area && (area.SizeDelta.X > 920 || area.SizeDelta.Y > 680))
                    mistakes.Add($"{shown.ObjectName} is larger than 920 × 680");
                foreach (var text in shown.SceneObject.GetAllBelow<Text>())
                    if (!HasRoom(text))
                        mistakes.Add($"{shown.ObjectName}: no room for \"{text.text}\" in {text.ObjectName} of {text.Transform.Parent.ObjectName}");
                // Windows without an animator, a controller or a state for hiding are passed over.
                if (shown.SceneObject.Get<Animator>() is { Controller: { } motion } && motion.Layers[0].Find(Maths.Hash(WindowBase.HIDE_TRIGGER)) is { } hide
                    && !Array.Exists(hide.Clip.Events, one => one.Method == nameof(WindowBase.AnimatorFinish)))
                    mistakes.Add($"{shown.ObjectName}: its animation \"Hide\" does not call AnimatorFinish at its end");
                shown.SceneObject.SetActive(false);
            }
        }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    static bool HasRoom(Text text)
    {
        var size = text.Area.Size;
        var layout = TextLayout.Shared;
        // The layout is shared and works on the text taken last, so this comes before Fit, Break
        // and Height.
        layout.Take(text.text, text.Font, text.Style, text.RichText);
        var wraps = text.OverflowX == OverflowX.Wrap;
        var font = text.BestFit ? layout.Fit(text.LeastSize, text.FontSize, size, text.LineSpacing, wraps) : text.FontSize;
        // There is a small tolerance for rounding. A text that overflows sideways on purpose has unlimited width.
        var width = layout.Break(font, wraps ? size.X : float.PositiveInfinity);
        // The height may exceed the area by a quarter of the font size: at size 20 an area 40 high
        // accepts 45.
        return (!wraps || width <= size.X + 1) && layout.Height(font, text.LineSpacing) <= size.Y + font * 0.25f;
    }
}
