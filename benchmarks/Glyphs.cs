/*
 * Times the frame that first shows a text, either in another font size or as the very first text
 * of a process, which is why FirstText starts new ones.
 */
namespace Cloverfold.Bench;

static class Glyphs
{
    [Figure("text of 30 letters in a new size, after the first text of a run, before drawing", 1, "ms")]
    static double NewSize()
    {
        var text = MakeText();
        GameLoop.Frame(1 / 60f);
        text.FontSize = 25;
        // The size rises after each frame, so the 25 frames use the sizes 25 to 49 and none
        // repeats another's.
        return Median.Run(25, () => GameLoop.Frame(1 / 60f), () => text.FontSize++) * 1000;
    }

    /// <summary>It also loads the font and its libraries. The game does that on another thread while its window opens.</summary>
    [Figure("the very first text of a run, before drawing", 50, "ms")]
    static double FirstText() => Median.OfNewProcesses(5, ShowText);

    static double ShowText()
    {
        // This frame keeps the engine's own first frame out of the time.
        GameLoop.Frame(1 / 60f);
        return Median.Run(1, static () =>
        {
            MakeText();
            GameLoop.Frame(1 / 60f);
        }) * 1000;
    }

    static Text MakeText()
    {
        var text = new SceneObject("text", typeof(Text)).Get<Text>();
        text.Transform.Parent = new SceneObject("canvas", typeof(Canvas)).Transform;
        text.Area.SizeDelta = new(1000, 200);
        text.text = "Съешь ещё этих мягких булок 12";
        return text;
    }
}
