namespace Vantor.Engine;

/// <summary>Holds variables that the graphs on its object share: `variables: { talks: 0, timer: !EventTimer . }`.</summary>
public class Blackboard : SceneComponent
{
    [Stored, Description("the variables with their first values")]
    Dictionary<string, object?> variables = [];

    public VariableSet Variables => field ??= new VariableSet(variables);

    /// <summary>Returns the variable of that name, or null.</summary>
    public Variable? Get(string name) => Variables.Own.GetValueOrDefault(name);

    /// <summary>Sets a variable, and adds it when it is missing.</summary>
    public void Set(string name, object? value) => Variables.SetOwn(name, value);

    /// <summary>Returns the variables as text, "{}" when there are none. Variables that hold objects are not written.</summary>
    public string SerializeVariables() => VariableText.Write(Variables);

    /// <summary>Restores the variables that the text names. With <paramref name="removeMissing"/>, other added variables are removed.</summary>
    public void DeserializeVariables(string text, bool removeMissing) => VariableText.Read(Variables, text, removeMissing, this);
}
