namespace Vantor.SDK;

public static partial class Language
{
    public static bool Has(string _key) => _key != null && CurrentEntries.ContainsKey(_key.ToLowerInvariant());

    /// <summary>Returns the key if it has a text, or else the other one.</summary>
    public static string FindKey(string _key, string _otherwise) => Has(_key) ? _key : _otherwise;

    /// <summary>
    /// Returns the text of a key, ignoring case, with the values inserted at {0}, {1} and so on. A key that is a number is returned as it is. Any
    /// other key without a text shows as #!#key#!#.
    /// </summary>
    public static string Get(string _key, params IReadOnlyList<string> _values)
    {
        if (_key == null)
            return "";
        var key = _key.ToLowerInvariant();
        var count = _values?.Count ?? 0;
        if (!CurrentEntries.TryGetValue(key, out var text))
            return count > 0 ? $"#!#{key}#!#, {string.Join(", ", _values)}"
                : double.TryParse(key, NumberStyles.Float, CultureInfo.InvariantCulture, out _) ? key : $"#!#{key}#!#";
        for (var i = count - 1; i >= 0; i--)
        {
            var filled = text.Replace($"{{{i}}}", _values[i]);
            // Some translations have the brackets the wrong way round.
            text = (object)filled != text ? filled : text.Replace($"}}{i}{{", _values[i]);
        }
        return text;
    }

    /// <summary>Formats a duration in its two largest units, such as "2 d 5 h" or "3 min 20 s".</summary>
    public static string SecToTime(float sec)
    {
        var time = TimeSpan.FromSeconds((int)sec);
        string days = Text(time.Days), hours = Text(time.Hours), minutes = Text(time.Minutes), seconds = Text(time.Seconds);
        if (time.Days != 0)
        {
            var text = Get("time_d" + Plural(time.Days), days);
            return time.Hours == 0 ? text : $"{text} {Get("time_h" + Plural(time.Hours), hours)}";
        }
        if (time.Hours != 0)
            return time.Minutes == 0 ? Get("time_h" + Plural(time.Hours), hours) : Get("time_hm", hours, minutes);
        return time.Minutes == 0 ? Get("time_s", seconds) : time.Seconds == 0 ? Get("time_m", minutes) : Get("time_ms", minutes, seconds);

        static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>An hour of the day, such as "3 pm" or "15:00".</summary>
    public static string HourToString(int hour)
    {
        hour = Math.Clamp(hour, 0, 23);
        if (currentLanguage == LanguageCode.RU)
            return $"{hour}:00";
        return $"{(hour + 11) % 12 + 1} {(hour < 12 ? "am" : "pm")}";
    }

    /// <summary>Returns which of the three plural forms a number takes: that of 1, of 2 or of 5.</summary>
    static int Plural(int number) => number is >= 10 and <= 19 ? 5 : (number % 10) switch
    {
        1 => 1,
        2 or 3 or 4 => 2,
        _ => 5,
    };

    /// <summary>Always returns null; <see cref="Clocks"/> formats times.</summary>
    public static string SecToTimeWithoutLetters(float sec) => null;

    /// <inheritdoc cref="SecToTimeWithoutLetters"/>
    public static string[] SecToArray(float sec) => null;

    public static bool Contains<T>(T[] _array, T _value) => Array.IndexOf(_array, _value) >= 0;
}
