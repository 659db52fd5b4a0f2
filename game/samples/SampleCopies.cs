namespace Vantor.Game;

/// <summary>Fills a sample list: places copies of its only child beside it, each with its number in its first text.</summary>
public sealed class SampleCopies : SceneComponent
{
    public int Count = 10;

    protected override void WhenCreated()
    {
        var first = Transform.Child(0).SceneObject;
        Number(first, 1);
        for (int i = 1; i < Count; i++) Number(first.Clone(Transform), i + 1);
    }

    static void Number(SceneObject copy, int number)
    {
        if (copy.GetBelow<Text>(true) is { } text) text.text = number.ToString();
    }
}
