namespace Vantor.SDK;

/// <summary>An array of any kind. Call Refresh after changing its elements.</summary>
public class BDArray : BindingDataType<Array>
{
    public BDArray() { }

    public BDArray(Array _value) : base(_value) { }
}
