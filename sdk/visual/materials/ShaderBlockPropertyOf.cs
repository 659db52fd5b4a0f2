namespace Vantor.SDK;

/// <summary>A <see cref="ShaderBlockProperty"/> for one type of values.</summary>
public abstract class ShaderBlockProperty<T> : ShaderBlockProperty
{
    [Stored] protected Painter meshRenderer;

    [Stored, Description("as the look names the value, such as _Color")] string propertyName = "";

    [Stored] protected T enableValue;
    [Stored] protected T disableValue;

    int propertyId = -1;
    T propertyValue;

    public T PropertyValue
    {
        get => propertyValue;
        set
        {
            propertyValue = value;
            SetValue(value);
        }
    }

    public override object Value { get => PropertyValue; set => PropertyValue = (T)value; }

    protected int PropertyId => propertyId < 0 ? propertyId = Material.PropertyId(propertyName) : propertyId;

    /// <summary>The painter's own block, which other properties may share.</summary>
    protected MaterialBlock Block => meshRenderer.Block ??= new();

    public override void Activate() => Value = enableValue;
    public override void Deactivate() => Value = disableValue;

    /// <summary>Writes the value into the block.</summary>
    protected abstract void SetValue(T value);
}
