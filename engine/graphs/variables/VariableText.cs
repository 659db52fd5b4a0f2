using System.Text.Json;
using System.Text.Json.Nodes;

namespace Vantor.Engine;

/// <summary>
/// Writes variables as one JSON object and reads them back. Numbers, flags, texts, enumerations and 3D vectors are written. Variables
/// that hold objects are left out and keep their values, because the objects are gone after a restart.
/// </summary>
static class VariableText
{
    /// <summary>Stands before the name of a variable that code has added, which must be added again on reading.</summary>
    const char Added = '+';

    public static string Write(VariableSet set)
    {
        var json = new JsonObject();
        foreach (var (name, variable) in set.Own)
            if (ToJson(variable.Value) is { } value)
                json[variable.IsAdded ? Added + name : name] = value;
        return json.ToJsonString();
    }

    public static void Read(VariableSet set, string text, bool removeMissing, object context)
    {
        if (Parse(text, context) is not { } json)
            return;
        if (removeMissing)
            foreach (var variable in new List<Variable>(set.Own.Values))
                if (variable.IsAdded && !json.ContainsKey(Added + variable.Name))
                    set.Remove(variable.Name);
        foreach (var (key, saved) in json)
        {
            var name = key.TrimStart(Added);
            var variable = set.Own.GetValueOrDefault(name);
            if (variable == null && name == key)
                EngineLog.Warning($"The saved variable '{name}' no longer exists and is skipped.", context);
            else if (FromJson(saved, variable?.Type ?? typeof(object)) is { } value)
                set.SetOwn(name, value);
            else
                EngineLog.Warning($"The saved value of the variable '{name}' cannot be read and is skipped.", context);
        }
    }

    static JsonObject? Parse(string text, object context)
    {
        try
        {
            if (JsonNode.Parse(text.Length == 0 ? "{}" : text) is JsonObject { Count: >= 0 } json)
                return json;
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            // Broken JSON gets the same warning as JSON that is no object.
        }
        EngineLog.Warning($"The saved variables cannot be read and are skipped: {text}", context);
        return null;
    }

    static JsonNode? ToJson(object? value) => value switch
    {
        string text => text,
        bool flag => flag,
        int or long => Convert.ToInt64(value, CultureInfo.InvariantCulture),
        float number when float.IsFinite(number) => number,
        double number when double.IsFinite(number) => number,
        Enum => value.ToString(),
        Vector3 point => string.Create(CultureInfo.InvariantCulture, $"{point.X} {point.Y} {point.Z}"),
        _ => null,
    };

    static object? FromJson(JsonNode? saved, Type type)
    {
        if (saved is not JsonValue value)
            return null;
        if (type == typeof(object))
            type = value.GetValueKind() switch
            {
                JsonValueKind.String => typeof(string),
                JsonValueKind.Number => value.TryGetValue(out int _) ? typeof(int) : typeof(double),
                _ => typeof(bool),
            };
        try
        {
            return TextForms.Read(type, value.ToString());
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
