namespace Vantor.SDK;

/// <summary>A colour, white at first.</summary>
public class BDColor : BindingDataType<Color>, IBindingDataType<Color32>
{
    public BDColor() : base(Color.White) { }

    public BDColor(Color _value) : base(_value) { }

    Color32 IBindingDataType<Color32>.Value
    {
        get => Value;
        set => Value = value;
    }

    /// <summary>Returns whether the two colours are too close to tell apart.</summary>
    public static bool IsSame(Color _one, Color _other) => Vector4.DistanceSquared(_one, _other) < 9.99999944e-11f;

    protected override bool IsEquals(Color _previous, Color _value) => IsSame(_previous, _value);
}
