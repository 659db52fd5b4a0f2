namespace Cloverfold.Bench;

static class Texts
{
    [Figure("frame in which one of 300 texts changes", 0.05, "ms")]
    static double Change()
    {
        var canvas = new SceneObject("canvas", typeof(Canvas));
        Text counter = null;
        for (int i = 0; i < 300; i++)
        {
            var thing = new SceneObject("text", typeof(Text));
            thing.Transform.Parent = canvas.Transform;
            ((RectTransform)thing.Transform).AnchoredPosition = new(i % 10 * 100 - 500, i / 10 * 20 - 300);
            counter = thing.Get<Text>();
            counter.text = "Пшеница: 12/15";
        }
        var numbers = new string[100];
        for (int i = 0; i < numbers.Length; i++) numbers[i] = $"Пшеница: {i * 37}/4000";
        int shown = 0;
        return Clock.Best(1000, () =>
        {
            counter.text = numbers[shown++ % numbers.Length];
            GameLoop.Frame(1 / 60f);
        }) * 1000;
    }
}
