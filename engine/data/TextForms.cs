using System.Collections.Concurrent;
using System.Numerics;

namespace Vantor.Engine;

/// <summary>Parses values that are written as one string. A struct of numbers is written as its numbers in order: `12 0.5 3`.</summary>
public static class TextForms
{
    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;
    static readonly ConcurrentDictionary<Type, int> numberCounts = [];
    static readonly ConcurrentDictionary<Type, Func<string, object>> forms = new()
    {
        [typeof(string)] = text => text,
        [typeof(char)] = text => text.Length == 1 ? text[0] : throw new FormatException($"'{text}' is not one letter"),
        [typeof(bool)] = text => bool.TryParse(text, out bool value) ? value : throw new FormatException($"'{text}' is neither true nor false"),
        [typeof(DateTime)] = text => DateTime.Parse(text, invariant, DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal),
        [typeof(TimeSpan)] = text => TimeSpan.Parse(text, invariant),
        [typeof(Guid)] = text => Guid.Parse(text),
        [typeof(decimal)] = text => decimal.Parse(text, invariant),
        [typeof(Type)] = text => StoredClasses.Find(text, typeof(object), out var problem) ?? throw new FormatException(problem),
        [typeof(Vector2)] = text => new Vector2(Floats(text, 2)),
        [typeof(Vector3)] = text => new Vector3(Floats(text, 3)),
        [typeof(Vector4)] = text => new Vector4(Floats(text, 4)),
        [typeof(Quaternion)] = text => Maths.FromEuler(new Vector3(Floats(text, 3))),
        [typeof(SortLayer)] = text => SortLayers.Find(text) ?? throw new FormatException($"there is no sorting layer '{text}'{NearestNames.Hint(text, SortLayers.Names)}"),
        [typeof(Color)] = ReadColor,
        [typeof(Color32)] = text => (Color32)ReadColor(text),
        [typeof(Curve)] = ReadCurve,
    };

    /// <summary>Sets how a type is read. Throw a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    public static void Add<T>(Func<string, T> read) where T : notnull => forms[typeof(T)] = text => read(text);

    /// <summary>Whether this type has its own parser.</summary>
    internal static bool Has(Type type) => forms.ContainsKey(type);

    /// <summary>Reads a value; a <see cref="FormatException"/> says what is wrong.</summary>
    internal static object Read(Type type, string text)
    {
        if (forms.TryGetValue(type, out var read))
            return read(text);
        if (type.IsEnum)
            return ReadEnumeration(type, text);
        if (type.IsPrimitive)
            return ReadNumber(type, text);
        return ReadNumbers(type, text);
    }

    static object ReadNumber(Type type, string text)
    {
        text = text.Trim();
        if (type == typeof(float) && float.TryParse(text, NumberStyles.Float, invariant, out float single))
            return single;
        if (type == typeof(double) && double.TryParse(text, NumberStyles.Float, invariant, out double value))
            return value;
        if (type == typeof(float) || type == typeof(double))
            throw new FormatException($"'{text}' is no number");
        bool isHex = text.StartsWith("0x", StringComparison.OrdinalIgnoreCase);
        if (!BigInteger.TryParse(isHex ? "0" + text[2..] : text, isHex ? NumberStyles.AllowHexSpecifier : NumberStyles.AllowLeadingSign, invariant, out var whole))
            throw new FormatException($"'{text}' is no whole number");
        try
        {
            return Convert.ChangeType(whole >= 0 ? (ulong)whole : (object)(long)whole, type, invariant);
        }
        catch (OverflowException)
        {
            throw new FormatException($"{text} is out of range: {type.GetField("MinValue")!.GetValue(null)} to {type.GetField("MaxValue")!.GetValue(null)}");
        }
    }

    /// <summary>A name, a number, or several names of a mask: `Left, Right`.</summary>
    static object ReadEnumeration(Type type, string text)
    {
        if (text.Length > 0 && (char.IsAsciiDigit(text[0]) || text[0] == '-'))
            return Enum.ToObject(type, ReadNumber(Enum.GetUnderlyingType(type), text));
        if (Enum.TryParse(type, text, out var value))
            return value!;
        var wrong = Array.Find(text.Split(','), name => !Enum.IsDefined(type, name.Trim()))!.Trim();
        throw new FormatException($"{type.Name} has no '{wrong}'{NearestNames.Hint(wrong, Enum.GetNames(type))}");
    }

    /// <summary>Reads numbers separated by spaces or commas. Returns how many there are, even if that is more than the span holds.</summary>
    internal static int ReadFloats(ReadOnlySpan<char> text, Span<float> into)
    {
        int count = 0;
        foreach (var part in text.SplitAny(' ', ','))
        {
            var number = text[part];
            if (number.IsEmpty)
                continue;
            if (!float.TryParse(number, NumberStyles.Float, invariant, out float value))
                throw new FormatException($"'{number}' is no number");
            if (count < into.Length)
                into[count] = value;
            count++;
        }
        return count;
    }

    /// <summary>Reads exactly that many numbers. This is the fast path for vectors.</summary>
    static ReadOnlySpan<float> Floats(string text, int count)
    {
        var numbers = new float[count];
        return ReadFloats(text, numbers) == count ? numbers : throw new FormatException($"'{text}' must be {count} numbers");
    }

    static object ReadNumbers(Type type, string text)
    {
        int count = numberCounts.GetOrAdd(type, CountNumbers);
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (count == 0 || parts.Length != count)
            throw new FormatException(count == 0 ? $"a {type.Name} cannot be written as one text" : $"'{text}' must be {count} numbers");
        int next = 0;
        return Fill(type);

        object Fill(Type part)
        {
            var value = StoredType.Of(part).New();
            foreach (var field in StoredType.Of(part).Fields)
                field.Set(value, field.Type.IsPrimitive ? ReadNumber(field.Type, parts[next++]) : Fill(field.Type));
            return value;
        }
    }

    /// <summary>How many numbers a structure is made of, those of inner structures included; 0 when it holds anything else.</summary>
    static int CountNumbers(Type type)
    {
        if (!type.IsValueType || type.IsPrimitive || type.IsEnum)
            return 0;
        int count = 0;
        foreach (var field in StoredType.Of(type).Fields)
        {
            int part = !field.Type.IsPrimitive ? CountNumbers(field.Type) : field.Type == typeof(bool) || field.Type == typeof(char) ? 0 : 1;
            if (part == 0)
                return 0;
            count += part;
        }
        return count;
    }

    static object ReadColor(string text) =>
        Color.TryParse(text, out var color) ? color : throw new FormatException($"'{text}' is no colour: write RRGGBB or RRGGBBAA");

    /// <summary>
    /// Reads a curve: `linear`, `ease`, a number, a line such as `0 > 1@0.2 > 0`, or keys of time and value with optional slopes, such as
    /// `0 0, 0.5 1, 1 0 -2 -2`.
    /// </summary>
    static object ReadCurve(string text)
    {
        if (text == "linear")
            return Curve.Linear();
        if (text == "ease")
            return Curve.EaseInOut();
        if (!text.Contains(','))
            return new KeyLine(text).ToCurve();
        return new Curve(Array.ConvertAll(text.Split(','), static part =>
        {
            var numbers = Array.ConvertAll(part.Split(' ', StringSplitOptions.RemoveEmptyEntries), static number => (float)ReadNumber(typeof(float), number));
            return numbers.Length switch
            {
                2 => new CurveKey(numbers[0], numbers[1]),
                4 => new CurveKey(numbers[0], numbers[1], numbers[2], numbers[3]),
                _ => throw new FormatException($"'{part.Trim()}' is no key: write time and value, and the slopes before and after it if it is not level"),
            };
        }));
    }
}
