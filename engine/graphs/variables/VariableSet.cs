namespace Vantor.Engine;

/// <summary>Variables by name. Names that the set lacks are looked up in its parent.</summary>
public sealed class VariableSet
{
    readonly Dictionary<string, Variable> variables = [];

    public VariableSet(Dictionary<string, object?> declared)
    {
        foreach (var (name, value) in declared)
            variables[name] = new Variable(name, TypeOf(value), value);
    }

    public VariableSet? Parent { get; set; }

    /// <summary>The variables of this set alone.</summary>
    public IReadOnlyDictionary<string, Variable> Own => variables;

    /// <summary>Returns the variable from this set or a parent, or null.</summary>
    public Variable? Get(string name) => variables.GetValueOrDefault(name) ?? Parent?.Get(name);

    /// <summary>Sets a variable of this set or a parent. A variable that none of them has is added to this set.</summary>
    public void Set(string name, object? value)
    {
        if (Get(name) is { } variable)
            variable.Value = value;
        else
            SetOwn(name, value);
    }

    /// <summary>Sets or adds a variable of this set, even when a parent has one of that name.</summary>
    public void SetOwn(string name, object? value)
    {
        if (variables.TryGetValue(name, out var variable))
            variable.Value = value;
        else
            variables[name] = new Variable(name, TypeOf(value), value) { IsAdded = true };
    }

    public void Remove(string name) => variables.Remove(name);

    // A variable that starts with an object may hold one of any other class later.
    static Type TypeOf(object? value) => value is string or ValueType ? value.GetType() : typeof(object);
}
