namespace Cloverfold.Bench;

static class Glyphs
{
    [Figure("first showing of a text of 30 letters in a new size", 1, "ms")]
    static double NewSize()
    {
        var text = new SceneObject("text", typeof(Text)).Get<Text>();
        text.Transform.Parent = new SceneObject("canvas", typeof(Canvas)).Transform;
        text.Area.SizeDelta = new(1000, 200);
        text.text = "Съешь ещё этих мягких булок 12";
        int size = 25;
        return Fastest.Run(60, () => GameLoop.Frame(1 / 60f), () => text.FontSize = size++) * 1000;
    }
}
