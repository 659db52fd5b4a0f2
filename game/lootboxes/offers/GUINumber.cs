namespace Vantor.Game;

/// <summary>The entry of a list of numbers.</summary>
public class GUINumber : GUIItem, IBindableViewModel<float>
{
    public BDNumber Value { get; } = new();

    public float DataContext
    {
        get;
        set
        {
            field = value;
            Value.Value = value;
        }
    }
}
