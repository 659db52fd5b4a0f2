/*
 * Passes on the bound sprite while it is alive, and otherwise falls back to the one set here.
 */
namespace Vantor.SDK;

/// <summary>Shows its own sprite when the value has none.</summary>
public class BindingDefaultSprite : BindingConverter
{
    public Sprite sprite;

    public override bool CanConvertFromNull => true;

    public override bool CanConvertFrom(Type _type) => _type == typeof(Sprite);

    public override bool CanConvertTo(Type _from, Type _to) => _to == typeof(Sprite);

    /// <summary>
    /// The value may be null here because CanConvertFromNull lets unbound reads through.
    /// </summary>
    public override T Convert<T>(IBindingDataType _bindedValue) =>
        _bindedValue?.Value is { } value && EngineObject.IsAlive(value) ? (T)value : (T)(object)sprite;
}
