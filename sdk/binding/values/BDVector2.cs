/*
 * Holds a Vector2 and skips a write when == finds it equal.
 */
namespace Vantor.SDK;

public class BDVector2 : BindingDataType<Vector2>
{
    public BDVector2() { }

    public BDVector2(Vector2 _value) : base(_value) { }

    protected override bool IsEquals(Vector2 _previous, Vector2 _value) => _previous == _value;
}
