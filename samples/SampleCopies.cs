namespace Vantor.Samples;

/// <summary>Fills a sample list: places copies of its first child beside it, each with its number in its first text.</summary>
public sealed class SampleCopies : SceneComponent
{
    public int Count = 10;
    public bool Numbered = true;

    protected override void WhenCreated()
    {
        var first = Transform.Child(0).SceneObject;
        // A clone of a filled list already has its children.
        while (Transform.ChildCount < Count)
            first.Clone(Transform);
        for (int i = 0; i < Count && Numbered; i++)
            if (Transform.Child(i).SceneObject.GetBelow<Text>(true) is { } text)
                text.text = (i + 1).ToString();
    }
}
