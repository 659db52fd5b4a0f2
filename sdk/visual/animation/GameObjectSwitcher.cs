namespace Vantor.SDK;

/// <summary>
/// Shows the child that an animation clip selects. Clips interpolate numbers, so the stored number is applied only when it
/// matches the code of an index. This keeps other children from flashing during a change.
/// </summary>
public class GameObjectSwitcher : SceneComponent
{
    const int Unit = 150;
    const float Exactness = 0.0001f;

    [Description("the number that a clip animates; see ConvertToSerialization. 0 shows no child")]
    public float objectIndexSerialized;

    int objectIndex;

    /// <summary>The child that is shown; -1 for none.</summary>
    public int ObjectIndex
    {
        get => objectIndex;
        set
        {
            if (value == objectIndex)
                return;
            Switch(value);
            objectIndexSerialized = ConvertToSerialization(value);
        }
    }

    public static float ConvertToSerialization(int index) => (index + 1) * (index + 1) * Unit;

    /// <summary>Returns false if the number lies between two indices.</summary>
    public static bool ConvertFromSerialization(float stored, out int index)
    {
        var exact = MathF.Sqrt(stored / Unit) - 1;
        index = (int)exact;
        return exact % 1 < Exactness;
    }

    protected override void WhenEnabled()
    {
        ConvertFromSerialization(objectIndexSerialized, out objectIndex);
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
            Transform.Child(i).SceneObject.SetActive(i == objectIndex);
    }

    protected override void AfterFrame()
    {
        if (ConvertFromSerialization(objectIndexSerialized, out var index) && index != objectIndex && index >= -1 && index < Transform.ChildCount)
            Switch(index);
    }

    void Switch(int index)
    {
        Show(objectIndex, false);
        Show(index, true);
        objectIndex = index;
    }

    void Show(int index, bool isShown)
    {
        if (index >= 0 && index < Transform.ChildCount)
            Transform.Child(index).SceneObject.SetActive(isShown);
    }
}
