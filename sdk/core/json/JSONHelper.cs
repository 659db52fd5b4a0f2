namespace Vantor.SDK;

/// <summary>
/// Reads values of a document by type. What does not convert counts as missing: see <see cref="ExSystemObject"/> for
/// the conversions.
/// </summary>
public static class JSONHelper
{
    public static bool TryGet<M>(this JsonObject _obj, string _key, out M _value)
    {
        if (_obj != null && _obj.TryGetValue(_key, out var stored))
            return ExSystemObject.TryCast(stored, out _value);
        _value = default;
        return false;
    }

    public static M Get<M>(this JsonObject _obj, string _key, M _default = default) =>
        TryGet(_obj, _key, out M value) ? value : _default;

    /// <summary>Leaves the value as it is when the document has none.</summary>
    public static bool Get<M>(this JsonObject _obj, string _key, ref M _value)
    {
        if (!TryGet(_obj, _key, out M value))
            return false;
        _value = value;
        return true;
    }

    /// <summary>A new instance when the document has none.</summary>
    public static M GetForced<M>(this JsonObject _obj, string _key) =>
        TryGet(_obj, _key, out M value) ? value : Activator.CreateInstance<M>();
}
