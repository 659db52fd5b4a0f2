using System.Runtime.CompilerServices;

namespace Vantor.SDK;

/// <summary>
/// A number that designers write as a formula, such as "L * 100". An empty or failing formula gives 0. An argument that a call leaves out keeps its
/// value from the previous call.
/// </summary>
public class Expression : IMadeFromText, IStored
{
    /// <summary>The value of a named argument. Designers write `N 4`.</summary>
    public struct Arg(string key, double value = 0) : IMadeFromText
    {
        public string Key = key;
        public double Value = value;

        void IMadeFromText.MakeFromText(string text)
        {
            if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var name, var number]
                || !double.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out Value))
                throw new FormatException($"'{text}' is not an argument: write its name and a number, as in N 4");
            Key = name;
        }
    }

    [Stored] string formula;
    [NonSerialized] ParsedExpression exp;

    public Expression() { }

    public Expression(string formula) => this.formula = formula;

    public string Formula
    {
        get => formula;
        set
        {
            if (formula == value)
                return;
            formula = value;
            exp = null;
        }
    }

    public bool IsDefined() => !string.IsNullOrEmpty(formula);

    /// <summary>Parses the formula if that has not been done yet, and returns whether it did. Throws for an invalid formula.</summary>
    public bool UpdateExpression()
    {
        if (exp != null)
            return false;
        exp = ParsedExpression.Parse(formula);
        return true;
    }

    /// <summary>The arguments that the formula uses; null when it cannot be read.</summary>
    public Dictionary<string, Parameter> GetArguments()
    {
        try
        {
            UpdateExpression();
            return exp.Parameters;
        }
        catch (Exception)
        {
            return null;
        }
    }

    public bool GotArgument(string name) => GetArguments()?.ContainsKey(name) ?? false;

    /// <summary>Sets the arguments that the formula uses; others are ignored.</summary>
    public void ApplyArguments(IReadOnlyList<Arg> arguments)
    {
        if (arguments == null || GetArguments() == null)
            return;
        for (var i = 0; i < arguments.Count; i++)
            Apply(arguments[i]);
    }

    public double Evaluate() => Evaluate(ReadOnlySpan<Arg>.Empty);

    // The priorities let calls write Evaluate(new("L", level)), with any number of arguments.
    [OverloadResolutionPriority(2)]
    public double Evaluate(Arg argument) => Evaluate(new ReadOnlySpan<Arg>(in argument));

    [OverloadResolutionPriority(1)]
    public double Evaluate(params ReadOnlySpan<Arg> arguments) => Calculate(arguments, []);

    /// <summary>If several arguments have the same key, the one in the last list wins.</summary>
    public double Evaluate(params ReadOnlySpan<List<Arg>> arguments) => Calculate([], arguments);

    /// <summary>Rounds halves to even.</summary>
    public int EvaluateToInt() => ToInt(Evaluate());

    [OverloadResolutionPriority(2)]
    public int EvaluateToInt(Arg argument) => ToInt(Evaluate(argument));

    [OverloadResolutionPriority(1)]
    public int EvaluateToInt(params ReadOnlySpan<Arg> arguments) => ToInt(Evaluate(arguments));

    public int EvaluateToInt(params ReadOnlySpan<List<Arg>> arguments) => ToInt(Evaluate(arguments));

    /// <summary>Runs before the arguments of a call are applied.</summary>
    protected virtual void BeforeEvaluation() { }

    // The formula is parsed at once, so that an error is reported with its file and line.
    void IMadeFromText.MakeFromText(string text)
    {
        Formula = text;
        if (IsDefined())
            UpdateExpression();
    }

    double Calculate(ReadOnlySpan<Arg> arguments, ReadOnlySpan<List<Arg>> lists)
    {
        if (!IsDefined())
            return 0;
        var parsedNow = false;
        try
        {
            parsedNow = UpdateExpression();
            BeforeEvaluation();
            foreach (var argument in arguments)
                Apply(argument);
            foreach (var list in lists)
                ApplyArguments(list);
            return exp.Value;
        }
        catch (Exception e)
        {
            // The error is logged only once, because the formula may be evaluated in every frame.
            if (parsedNow)
                EngineLog.Error(e.Message + "\n" + e.StackTrace);
            return 0;
        }
    }

    // A deep copy loses the delegates of the parsed formula, so it parses the formula again.
    void IStored.AfterLoaded() => exp = null;

    void Apply(Arg argument)
    {
        if (exp.Parameters.TryGetValue(argument.Key, out var parameter))
            parameter.Value = argument.Value;
    }

    static int ToInt(double value) => (int)MathF.Round((float)value);
}
