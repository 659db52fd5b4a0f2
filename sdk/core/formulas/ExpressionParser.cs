/*
 * Turns the text of a formula into a tree of nodes that a ParsedExpression holds for later
 * evaluation. EvaluateExpression resets the state, and Parse counts each call and passes the text
 * to ParseStep, which recurses through the pieces down to calls, tokens and operands. Bracketed
 * text waits in m_BracketHeap until ParseToken meets its token. The whole recursion shares these
 * fields, so an instance can parse only one formula at a time.
 */
namespace Vantor.SDK;

/// <summary>
/// Parses formulas. Brackets are replaced by tokens such as "&amp;0;" first. Then the text is split at the operator with the lowest precedence, and
/// each piece is parsed the same way. Existing formulas depend on this order.
/// </summary>
public class ExpressionParser
{
    // A hand-written token can refer to the brackets that contain it, directly or indirectly, so the depth is limited.
    const int MaxDepth = 256;
    /// <summary>
    /// Depth alone does not bound the work: in (1)+(&amp;0;+&amp;0;)+(&amp;1;+&amp;1;) each bracket
    /// doubles the parsing of the one before it.
    /// </summary>
    const int MaxSteps = 100_000;

    static readonly Dictionary<string, double> m_Consts = new() { ["PI"] = Math.PI, ["e"] = Math.E };

    /// <summary>
    /// Keys are matched as case-sensitive prefixes, so a new one changes how parameters that begin
    /// with it are read. In floor, ceil and round a second argument is the step: round(7, 5) is 5 *
    /// Round(1.4) = 5.
    /// </summary>
    static readonly Dictionary<string, Func<double[], double>> m_Funcs = new()
    {
        ["sqrt"] = a => Math.Sqrt(At(a, 0)),
        ["abs"] = a => Math.Abs(At(a, 0)),
        ["ln"] = a => Math.Log(At(a, 0)),
        ["lg"] = a => Math.Log10(At(a, 0)),
        ["floor"] = a => a.Length < 2 ? Math.Floor(At(a, 0)) : a[1] * Math.Floor(a[0] / a[1]),
        ["ceiling"] = Ceiling,
        ["ceil"] = Ceiling,
        ["round"] = a => a.Length < 2 ? Math.Round(At(a, 0)) : a[1] * Math.Round(a[0] / a[1]),
        ["sin"] = a => Math.Sin(At(a, 0)),
        ["cos"] = a => Math.Cos(At(a, 0)),
        ["tan"] = a => Math.Tan(At(a, 0)),
        ["asin"] = a => Math.Asin(At(a, 0)),
        ["acos"] = a => Math.Acos(At(a, 0)),
        ["atan"] = a => Math.Atan(At(a, 0)),
        ["atan2"] = a => Math.Atan2(At(a, 0), At(a, 1)),
        ["min"] = a => Math.Min(At(a, 0), At(a, 1)),
        ["max"] = a => Math.Max(At(a, 0), At(a, 1)),
        ["rnd"] = a => a.Length switch
        {
            1 => Dice.Fraction * a[0],
            2 => a[0] + Dice.Fraction * (a[1] - a[0]),
            _ => Dice.Fraction,
        },
        ["lerp"] = a => a.Length < 3 ? 0 : a[0] + (a[1] - a[0]) * a[2],
        ["ifelse"] = a => a.Length switch
        {
            1 => Math.Abs(a[0]) >= 0.5 ? 1 : 0,
            2 => Math.Abs(a[0] - a[1]) < 0.5 ? 1 : 0,
            3 => Math.Abs(a[0]) >= 0.5 ? a[1] : a[2],
            4 => Math.Abs(a[0] - a[1]) < 0.5 ? a[2] : a[3],
            _ => 0,
        },
        ["mod"] = a => a.Length == 2 ? a[0] % a[1] : 0,
        ["compar"] = a => a.Length != 4 ? 0 : a[0] < a[1] ? a[3] : a[2],
        ["equals"] = a => a.Length != 4 ? 0 : a[0].Equals(a[1]) ? a[2] : a[3],
    };

    readonly List<string> m_BracketHeap = [];
    ParsedExpression m_Context;
    int depth;
    int steps;

    /// <summary>
    /// A missing argument counts as 0, so max(-3) gives 0.
    /// </summary>
    static double At(double[] arguments, int index) => index < arguments.Length ? arguments[index] : 0;

    static double Ceiling(double[] a) => a.Length < 2 ? Math.Ceiling(At(a, 0)) : a[1] * Math.Ceiling(a[0] / a[1]);

    /// <summary>Throws a <see cref="ParseException"/> for an invalid formula.</summary>
    public ParsedExpression EvaluateExpression(string text)
    {
        var result = m_Context = new ParsedExpression();
        // A parse that threw has left depth raised, so the counters must start again here.
        depth = steps = 0;
        try
        {
            result.ExpressionTree = Parse(text);
        }
        finally
        {
            // Runs after a failure too, so that no token in the next formula can reach a bracket
            // of this one.
            m_Context = null;
            m_BracketHeap.Clear();
        }
        return result;
    }

    IValue Parse(string text)
    {
        if (++depth > MaxDepth || ++steps > MaxSteps)
            throw new ParseException("The formula never ends, or is nested too deeply: " + text);
        var node = ParseStep(text);
        depth--;
        return node;
    }

    IValue ParseStep(string text)
    {
        text = TakeOutBrackets(text.Trim());
        if (text.Contains(','))
            return new MultiParameterList(ParseAll(text.Split(',')));
        // Plus must be split before minus: 1-2+3 becomes (1-2)+3 = 2, where the other order would
        // give 1-(2+3) = -4.
        if (text.Contains('+'))
            return Sum(ParseAll(text.Split('+')));
        if (text.Contains('-'))
            return Sum(ParseAll(text.Split('-'), node => new OperationNegate(node)));
        // A blank factor is not skipped but parsed, which throws. So 2*-3, which the minus has
        // already cut into 2* and 3, has to be written 2*(-3).
        if (text.Contains('*'))
            return new OperationProduct(ExEnumerable.Select(text.Split('*'), Parse));
        if (text.Contains('/'))
            return new OperationProduct(ParseAll(text.Split('/'), node => new OperationReciprocal(node)));
        // The first ^ splits, so powers group from the right: 2^3^2 is 2^9 = 512.
        var power = text.IndexOf('^');
        if (power >= 0)
            return new OperationPower(Parse(text[..power]), Parse(text[(power + 1)..]));
        // The call comes first because sin(1) has become sin&0; by now, and ParseToken would see
        // only the token and lose the function.
        return ParseCall(text) ?? ParseToken(text) ?? ParseOperand(text);
    }

    string TakeOutBrackets(string text)
    {
        for (var open = text.IndexOf('('); open >= 0; open = text.IndexOf('('))
        {
            var close = open;
            for (var level = 1; level > 0;)
            {
                if (++close == text.Length)
                    throw new ParseException("Bracket not closed!");
                level += text[close] switch { '(' => 1, ')' => -1, _ => 0 };
            }
            if (close == open + 1)
                throw new ParseException("Bracket not closed!");
            m_BracketHeap.Add(text[(open + 1)..close]);
            text = $"{text.AsSpan(0, open)}&{m_BracketHeap.Count - 1};{text.AsSpan(close + 1)}";
        }
        return text;
    }

    /// <summary>Parses the non-empty pieces. The operation is applied to all of them except the first.</summary>
    List<IValue> ParseAll(string[] pieces, Func<IValue, IValue> operation = null)
    {
        var result = new List<IValue>(pieces.Length);
        for (var i = 0; i < pieces.Length; i++)
        {
            // A leading minus leaves a blank first piece. It is skipped but still counts in i, so
            // the 5 in -5 is piece 1 and gets negated.
            if (string.IsNullOrWhiteSpace(pieces[i]))
                continue;
            var node = Parse(pieces[i]);
            result.Add(i == 0 || operation == null ? node : operation(node));
        }
        return result;
    }

    static IValue Sum(List<IValue> parts) => parts.Count == 1 ? parts[0] : new OperationSum(parts);

    /// <summary>A function takes all that follows its name as arguments; a constant ignores it.</summary>
    IValue ParseCall(string text)
    {
        string name = null;
        // The longest name wins, or atan2(1,1) could be read as atan followed by 2(1,1).
        foreach (var known in m_Funcs.Keys)
            if (text.StartsWith(known, StringComparison.Ordinal) && !(name?.Length > known.Length))
                name = known;
        if (name != null)
        {
            // The rest is parsed like any text, so sqrt 4 and sqrt(4) are the same. A bare
            // function name throws, since nothing is left to parse.
            var arguments = Parse(text[name.Length..]);
            return new CustomFunction(name, m_Funcs[name], arguments is MultiParameterList list ? list.Parameters : [arguments]);
        }
        // Constants come after functions, or equals(...) would be read as e. They match as
        // prefixes too, so a parameter name must not begin with e or PI.
        foreach (var (constant, value) in m_Consts)
            if (text.StartsWith(constant, StringComparison.Ordinal))
                return new CustomFunction(constant, _ => value, []);
        return null;
    }

    IValue ParseToken(string text)
    {
        var start = text.IndexOf('&') + 1;
        var end = text.IndexOf(';');
        if (start == 0 || end < 2)
            return null;
        // The order check keeps the slice length positive, and the range check rejects
        // hand-written tokens whose bracket is not stored.
        return start < end
            && int.TryParse(text.AsSpan(start, end - start), NumberStyles.Integer, CultureInfo.InvariantCulture, out var index)
            && index >= 0 && index < m_BracketHeap.Count
            ? Parse(m_BracketHeap[index])
            : throw new ParseException("Can't parse substitude token");
    }

    IValue ParseOperand(string text)
    {
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            return new Number(number);
        if (!IsName(text))
            throw new ParseException("Reached unexpected end within the parsing tree. Expression: " + text);
        // Each name has one Parameter per formula, so setting its value once reaches every place
        // that uses it.
        if (!m_Context.Parameters.TryGetValue(text, out var parameter))
            m_Context.Parameters.Add(text, parameter = new Parameter(text));
        return parameter;
    }

    // Names of functions and constants never get here.
    static bool IsName(string text) =>
        text.Length > 0 && !text.Contains(' ') && "abcdefghijklmnopqrstuvwxyz§$".Contains(char.ToLowerInvariant(text[0]));
}
