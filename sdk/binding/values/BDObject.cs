namespace Vantor.SDK;

/// <summary>Any object. Read as a string, it gives its name.</summary>
public class BDObject<T> : BindingDataType<T>, IBindingDataType<string> where T : class
{
    public BDObject() { }

    public BDObject(T _value) : base(_value) { }

    string IBindingDataType<string>.Value
    {
        get => Value switch
        {
            null => "",
            EngineObject named => named.ObjectName,
            var other => other.ToString(),
        };
        set { }
    }
}
