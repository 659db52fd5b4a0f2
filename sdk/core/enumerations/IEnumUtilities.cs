using System.Reflection;

namespace Vantor.SDK;

/// <summary>Provides the members of every extensible enumeration. They need no registration and are found on first use.</summary>
public static partial class IEnumUtilities
{
    static readonly Dictionary<Type, EnumInfo> Cache = [];

    /// <summary>Returns null if the type is not an extensible enumeration.</summary>
    public static EnumInfo GetInfo(Type _iEnumType)
    {
        if (Cache.TryGetValue(_iEnumType, out var info))
            return info;
        return typeof(IEnum).IsAssignableFrom(_iEnumType) ? Cache[_iEnumType] = new EnumInfo(_iEnumType) : null;
    }

    public static EnumInfo GetInfo<T>() where T : IEnum => GetInfo(typeof(T));

    public static string[] GetNames(Type _enumType) => GetInfo(_enumType).Names;

    /// <summary>The name of the member with that value, or an empty text.</summary>
    public static string GetName<TEnum>(TEnum _value) where TEnum : IEnum =>
        _value is null ? null : GetInfo(_value.GetType())[_value, ""];

    public static Dictionary<string, TEnum> GetValues<TEnum>(bool _includeAutoValues) where TEnum : IEnum =>
        GetValues<TEnum>(typeof(TEnum), _includeAutoValues);

    /// <summary>Returns a new dictionary of all members. An automatic member whose name is already used by another value gets the suffix "_AUTO".</summary>
    public static Dictionary<string, T> GetValues<T>(Type _iEnumType, bool _includeAutoValues)
    {
        var result = new Dictionary<string, T>();
        var info = GetInfo(_iEnumType);
        foreach (var (name, value) in info.EnumerateConstantValues<T>())
            result[name] = value;
        if (!_includeAutoValues)
            return result;
        foreach (var (name, value) in info.EnumerateAutoValues<T>())
        {
            if (!result.TryGetValue(name, out var taken))
                result.Add(name, value);
            else if (!Equals(taken, value))
                result.Add(name + "_AUTO", value);
        }
        return result;
    }

    [Obsolete("Use GetValues<TEnum>.")]
    public static Dictionary<string, TEnum> GetValues<TEnum, TValue>(bool _includeAutoValues) where TEnum : IEnum<TValue> =>
        GetValues<TEnum>(_includeAutoValues);

    public static ConstructorInfo GetValueConstructor<TEnum>() where TEnum : IEnum => GetInfo<TEnum>().Constructor;

    [Obsolete("Use GetValueConstructor<TEnum>.")]
    public static ConstructorInfo GetValueConstructor<TEnum, TValue>() where TEnum : IEnum<TValue> => GetValueConstructor<TEnum>();

    public static TEnum Create<TEnum, TValue>(TValue _value) where TEnum : IEnum<TValue> => (TEnum)GetInfo<TEnum>().Create(_value);

    public static TEnum Create<TEnum>() where TEnum : IEnum => (TEnum)GetInfo<TEnum>().Create();

    [Obsolete("Use Create<TEnum>.")]
    public static TEnum Create<TEnum, TValue>() where TEnum : IEnum<TValue> => Create<TEnum>();
}
