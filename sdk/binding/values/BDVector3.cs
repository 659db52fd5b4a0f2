namespace Vantor.SDK;

/// <summary>Three numbers. Writing two of them sets the third to 0.</summary>
public class BDVector3 : BindingDataType<Vector3>, IBindingDataType<Vector2>
{
    public BDVector3() { }

    public BDVector3(Vector3 _value) : base(_value) { }

    public BDVector3(Vector2 _value) : base(new Vector3(_value, 0)) { }

    Vector2 IBindingDataType<Vector2>.Value
    {
        get => new(Value.X, Value.Y);
        set => Value = new Vector3(value, 0);
    }

    protected override bool IsEquals(Vector3 _previous, Vector3 _value) => _previous == _value;
}
