/*
 * Holds an Int3, with storage, comparison and events inherited.
 */
namespace Vantor.SDK;

public class BDVector3Int : BindingDataType<Int3>
{
    public BDVector3Int() { }

    public BDVector3Int(Int3 _value) : base(_value) { }
}
