/*
 * Holds an Int2, with storage, comparison and events inherited.
 */
namespace Vantor.SDK;

public class BDVector2Int : BindingDataType<Int2>
{
    public BDVector2Int() { }

    public BDVector2Int(Int2 _value) : base(_value) { }
}
