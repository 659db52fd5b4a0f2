namespace Vantor.SDK;

/// <summary>Four numbers. Writing fewer of them sets the others to 0.</summary>
public class BDVector : BindingDataType<Vector4>, IBindingDataType<Vector3>, IBindingDataType<Vector2>
{
    public BDVector() { }

    public BDVector(Vector4 _value) : base(_value) { }

    public BDVector(Vector3 _value) : base(new Vector4(_value, 0)) { }

    public BDVector(Vector2 _value) : base(new Vector4(_value, 0, 0)) { }

    Vector3 IBindingDataType<Vector3>.Value
    {
        get => new(Value.X, Value.Y, Value.Z);
        set => Value = new Vector4(value, 0);
    }

    Vector2 IBindingDataType<Vector2>.Value
    {
        get => new(Value.X, Value.Y);
        set => Value = new Vector4(value, 0, 0);
    }

    // Unlike Equals, == treats two NaN values as different.
    protected override bool IsEquals(Vector4 _previous, Vector4 _value) => _previous == _value;
}
