/*
 * Parses the text of a transition into tests that can be checked without looking up names again.
 * Read splits the text and ReadOne turns each part into a test and a parameter index. Holds and
 * Take use that index on an array of values, which must therefore have the same order as the
 * parameters given to Read.
 */
namespace Vantor.Engine;

/// <summary>One condition of a state transition: `walking`, `not tired`, `speed > 0.5`, `end`.</summary>
readonly struct AnimCondition
{
    enum Test { End, IsSet, IsNotSet, Above, Below, Equal, NotEqual }

    /// <summary>
    /// An index into the parameters and into their values; -1 for `end`, whose test never uses it.
    /// </summary>
    readonly int parameter;
    readonly Test test;
    readonly float value;

    AnimCondition(int parameter, Test test, float value = 0) => (this.parameter, this.test, this.value) = (parameter, test, value);

    /// <summary>
    /// Only the bare name counts: `not fire` or `fire &gt; 0` can test a trigger but won't reset it
    /// through Take.
    /// </summary>
    public bool IsTrigger(AnimParameter[] parameters) => test == Test.IsSet && parameters[parameter].Kind == ParameterKind.Trigger;

    /// <summary>
    /// Each kind of parameter is a float here, and anything but 0 counts as set. `=` compares
    /// exactly, so `speed = 0.5` fails at 0.5001.
    /// </summary>
    public bool Holds(float[] values, bool ended) => test switch
    {
        Test.End => ended,
        Test.IsSet => values[parameter] != 0,
        Test.IsNotSet => values[parameter] == 0,
        Test.Above => values[parameter] > value,
        Test.Below => values[parameter] < value,
        Test.Equal => values[parameter] == value,
        _ => values[parameter] != value,
    };

    /// <summary>A transition resets the trigger that started it.</summary>
    public void Take(AnimParameter[] parameters, float[] values)
    {
        if (IsTrigger(parameters))
            values[parameter] = 0;
    }

    /// <summary>Reads conditions joined by `and`; throws a <see cref="FormatException"/> that says what is wrong.</summary>
    public static AnimCondition[] Read(string text, AnimParameter[] parameters)
    {
        // The spaces belong to the separator, so a name such as `landing` isn't cut.
        var parts = text.Split(" and ", StringSplitOptions.TrimEntries);
        return Array.ConvertAll(parts, part => ReadOne(part, parameters));
    }

    static AnimCondition ReadOne(string text, AnimParameter[] parameters)
    {
        // Checked before the names, so a parameter called `end` can't be tested by its bare name.
        if (text == "end")
            return new AnimCondition(-1, Test.End);
        // Spaces decide what is a word: `speed > 0.5` gives three, but `speed>0.5` is one and is
        // looked up as a parameter name.
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 1)
            return new AnimCondition(Find(words[0]), Test.IsSet);
        if (words is ["not", var name])
            return new AnimCondition(Find(name), Test.IsNotSet);
        if (words.Length != 3 || !float.TryParse(words[2], CultureInfo.InvariantCulture, out float value))
            throw new FormatException($"'{text}' is no condition: write `name`, `not name`, `name > 0.5` or `end`, joined by `and`");
        var test = words[1] switch
        {
            ">" => Test.Above,
            "<" => Test.Below,
            "=" => Test.Equal,
            "!=" => Test.NotEqual,
            _ => throw new FormatException($"'{words[1]}' compares nothing: use >, <, = or !="),
        };
        return new AnimCondition(Find(words[0]), test, value);

        int Find(string name)
        {
            int at = Array.FindIndex(parameters, one => one.Name == name);
            return at >= 0 ? at : throw new FormatException($"there is no parameter '{name}'{NearestNames.Hint(name, Array.ConvertAll(parameters, one => one.Name))}");
        }
    }
}
