using System.Numerics;

namespace Vantor.SDK;

/// <summary>
/// Reads typed values from a document. A value that cannot be converted counts as missing; see <see cref="ExSystemObject"/> for the conversions.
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

    /// <summary>
    /// Reads a number that the game never saves outside these bounds. If a damaged one lies outside, it is logged and the nearest possible one is
    /// returned; if it is no number at all, the default.
    /// </summary>
    public static M GetWithin<M>(this JsonObject _obj, string _key, M _least, M _most, M _default = default) where M : struct, INumber<M>
    {
        if (_obj == null || !_obj.TryGetValue(_key, out var stored) || stored == null)
            return _default;
        var isNumber = ExSystemObject.TryCast(stored, out double number) && !double.IsNaN(number);
        if (isNumber && number >= double.CreateSaturating(_least) && number <= double.CreateSaturating(_most))
            return ExSystemObject.Cast(stored, _default);
        EngineLog.Warning($"The saved value \"{_key}\" cannot be {stored}.");
        return !isNumber ? _default : number < double.CreateSaturating(_least) ? _least : _most;
    }

    /// <summary>Leaves the variable unchanged if the document has no such value.</summary>
    public static bool Get<M>(this JsonObject _obj, string _key, ref M _value)
    {
        if (!TryGet(_obj, _key, out M value))
            return false;
        _value = value;
        return true;
    }

    /// <summary>Returns a new instance if the document has no such value.</summary>
    public static M GetForced<M>(this JsonObject _obj, string _key) =>
        TryGet(_obj, _key, out M value) ? value : Activator.CreateInstance<M>();
}
