/*
 * Reads the public static fields of an enumeration class by reflection and keeps them as a table
 * that can be searched by name or by underlying value. The constructor fills the arrays and
 * dictionaries once, and the indexers and enumerations then read them. Members supplied through
 * IEnumAuto are not in that table: they are requested anew at each enumeration, and the indexers
 * do not find them. A field may hold an instance or a bare value, so the typed enumerations pass
 * through TryCast, which converts between the two forms.
 */
using System.Reflection;

namespace Vantor.SDK;

public static partial class IEnumUtilities
{
    /// <summary>The members of one enumeration, in the order of their declaration.</summary>
    public class EnumInfo
    {
        public readonly Type EnumType;

        /// <summary>The type of the underlying values.</summary>
        public readonly Type ValueType;

        /// <summary>Makes an instance from an underlying value; null when the enumeration has no such constructor.</summary>
        public readonly ConstructorInfo Constructor;

        /// <summary>
        /// Names and Values run in parallel: one position in both describes one member.
        /// </summary>
        public readonly string[] Names;

        /// <summary>What each member holds: an instance, or an underlying value.</summary>
        public readonly object[] Values;

        readonly Dictionary<object, string> value2name;
        readonly Dictionary<string, IEnum> name2enum;

        /// <summary>Throws if two members have the same value or one has none.</summary>
        public EnumInfo(Type _type)
        {
            EnumType = _type;
            ValueType = ExType.GetGenericTypeArgument(_type, typeof(IEnum<>), 0) ?? typeof(object);
            // Finds only a public constructor. It must be set before the loop below, where Create
            // uses it to wrap bare values. When it is missing, members that are instances still
            // work, and the first bare value throws.
            Constructor = _type.GetConstructor([ValueType]);
            if (Constructor == null)
                EngineLog.Error($"Unable to find constructor {_type.FullName}({ValueType.FullName} value)");

            var members = FindFieldValues(_type, ValueType);
            Names = new string[members.Count];
            Values = new object[members.Count];
            value2name = new(members.Count);
            name2enum = new(members.Count);
            for (var i = 0; i < Names.Length; i++)
            {
                (Names[i], Values[i]) = members[i];
                // An instance found in the field is kept, so a lookup by name returns that same
                // object; a bare 3 is wrapped first.
                var instance = Values[i] as IEnum ?? Create(Values[i]);
                // Add throws on a repeated key, so a second member with the value 3 stops the
                // constructor instead of replacing the first one's name. A null value throws here
                // too.
                value2name.Add(UnderlyingValue(Values[i]), Names[i]);
                name2enum.Add(Names[i], instance ?? throw new InvalidOperationException(
                    $"{_type.Name}.{Names[i]} holds a bare value, from which no {_type.Name} can be made."));
            }
        }

        /// <summary>The name of the member with the value of an instance, or with that underlying value.</summary>
        public string this[object _value, string _default] => value2name.GetOrDefault(UnderlyingValue(_value), _default);

        public object this[string _name, object _default] => name2enum.TryGetValue(_name, out var instance) ? instance : _default;

        public IEnumerable<KeyValuePair<string, object>> EnumerateConstantValues()
        {
            for (var i = 0; i < Names.Length; i++)
                yield return new(Names[i], Values[i]);
        }

        public IEnumerable<KeyValuePair<string, object>> EnumerateAutoValues()
        {
            // The members come from a temporary instance that holds the default value. Without a
            // matching constructor Create returns null, and the sequence is empty.
            if (Create() is IEnumAuto auto)
                foreach (var pair in auto.GetAutoValues())
                    yield return pair;
        }

        public IEnumerable<KeyValuePair<string, object>> EnumerateAllValues()
        {
            // Declared members come first. Nothing removes duplicates, so a member in both sets is
            // returned twice.
            foreach (var pair in EnumerateConstantValues())
                yield return pair;
            foreach (var pair in EnumerateAutoValues())
                yield return pair;
        }

        public IEnumerable<KeyValuePair<string, T>> EnumerateConstantValues<T>() => Cast<T>(EnumerateConstantValues());

        public IEnumerable<KeyValuePair<string, T>> EnumerateAutoValues<T>() => Cast<T>(EnumerateAutoValues());

        public IEnumerable<KeyValuePair<string, T>> EnumerateAllValues<T>() => Cast<T>(EnumerateAllValues());

        public IEnum Create(object _value) => (IEnum)Constructor?.Invoke([_value]);

        /// <summary>
        /// String has no constructor without arguments, so Activator could not create one.
        /// </summary>
        public IEnum Create() => Create(ValueType == typeof(string) ? "" : Activator.CreateInstance(ValueType));

        /// <summary>Skips the members that cannot be converted.</summary>
        public IEnumerable<KeyValuePair<string, T>> Cast<T>(IEnumerable<KeyValuePair<string, object>> _values)
        {
            foreach (var (name, value) in _values)
                if (TryCast(value, out T converted))
                    yield return new(name, converted);
        }

        public bool TryCast<T>(object _value, out T _result)
        {
            var converts = TryCast(_value, typeof(T), out var result);
            // Unboxing a null result to a value type would throw, so a failed conversion yields
            // the default.
            _result = converts ? (T)result : default;
            return converts;
        }

        /// <summary>Converts between instances and underlying values, in both directions.</summary>
        public bool TryCast(object _value, Type _resultType, out object _result)
        {
            _result = null;
            // In an int enumeration, an instance holding 3 gives 3 when int is wanted, and a bare
            // 3 is wrapped when the enumeration is wanted. A target such as long fits neither
            // branch and fails, as does a null value.
            if (EnumType.IsAssignableFrom(_resultType))
                _result = EnumType.IsInstanceOfType(_value) ? _value : ValueType.IsInstanceOfType(_value) ? Create(_value) : null;
            else if (ValueType.IsAssignableFrom(_resultType))
                _result = ValueType.IsInstanceOfType(_value) ? _value : EnumType.IsInstanceOfType(_value) ? ((IEnum)_value).Value : null;
            return _result != null;
        }

        static object UnderlyingValue(object value) => value is IEnum instance ? instance.Value : value;

        static List<KeyValuePair<string, object>> FindFieldValues(Type _iEnumType, Type _valueType)
        {
            var result = new List<KeyValuePair<string, object>>();
            // FlattenHierarchy adds the public static fields of base classes. Constants count as
            // static, so a public const of the value type becomes a member too.
            foreach (var field in _iEnumType.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy))
            {
                if (!_valueType.IsAssignableFrom(field.FieldType) && !_iEnumType.IsAssignableFrom(field.FieldType))
                    continue;
                try
                {
                    result.Add(new(field.Name, field.GetValue(null)));
                }
                catch (Exception)
                {
                    // A class that fails to initialise has no members. The code that uses it gets the error.
                }
            }
            return result;
        }
    }
}
