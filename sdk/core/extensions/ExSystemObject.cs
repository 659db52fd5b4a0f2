namespace Vantor.SDK;

/// <summary>Converts loosely typed values to a given type. A failed conversion is logged and returns a default.</summary>
public static partial class ExSystemObject
{
    public static readonly NumberFormatInfo Format = NumberFormatInfo.InvariantInfo;

    public static bool TryCast(object _obj, Type _castType, out object _value)
    {
        _value = null;
        if (_obj == null)
            return false;
        if (_castType.IsInstanceOfType(_obj))
        {
            _value = _obj;
            return true;
        }
        if (_obj is Moment moment)
            _obj = (long)moment;
        try
        {
            if (_castType.IsEnum)
                _value = _obj is string name ? Enum.Parse(_castType, name) : Enum.ToObject(_castType, _obj);
            else if (_obj is not IConvertible)
                return false;
            else if (_castType == typeof(Moment))
                _value = Moment.Read(Convert.ToInt64(_obj, Format));
            else if (_castType == typeof(string) && _obj is double or float)
                _value = Serializer.TextOf(_obj);
            else
                _value = Convert.ChangeType(_obj, _castType, Format);
            return true;
        }
        catch (Exception e)
        {
            EngineLog.Warning(e.ToString());
            return false;
        }
    }

    public static bool TryCast<M>(object _obj, out M _value)
    {
        if (_obj is M same)
        {
            _value = same;
            return true;
        }
        _value = default;
        if (!TryCast(_obj, typeof(M), out var converted))
            return false;
        if (converted is M value)
        {
            _value = value;
            return true;
        }
        EngineLog.Warning($"Преобразование в тип {typeof(M).Name} не удалось для значения {_obj}");
        return false;
    }

    public static object Cast(object _obj, Type _castType, object _default = null) =>
        TryCast(_obj, _castType, out var value) ? value : _default;

    public static M Cast<M>(object _obj, M _default = default) => TryCast(_obj, out M value) ? value : _default;

    /// <summary>Returns a new instance when the value cannot be converted.</summary>
    public static object CastNew(object _obj, Type _castType)
    {
        if (TryCast(_obj, _castType, out var value))
            return value;
        try
        {
            return ExType.CreateDefaultSerialization(_castType);
        }
        catch (Exception e)
        {
            EngineLog.Warning(e.ToString());
            EngineLog.Warning($"Не удалось создать экземпляр типа {_castType}");
            return null;
        }
    }

    /// <summary>Returns a new instance when the value cannot be converted.</summary>
    public static M CastNew<M>(object _obj) where M : new() => TryCast(_obj, out M value) ? value : new M();
}
