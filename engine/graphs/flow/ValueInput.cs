namespace Vantor.Engine;

/// <summary>A port that reads a connected output, a written constant or variable, or else its default.</summary>
public sealed class ValueInput<T>(string name, T? fallback) : Port(name, PortDirection.Input, typeof(T), false)
{
    public T? value => IsConnected || Node.WrittenInput(FieldName) != null ? ValueConverters.Convert<T>(GetValue()) : fallback;

    public override object? GetValue()
    {
        if (IsConnected && connections[0] is var source && !typeof(T).IsAssignableFrom(source.ValueType)
            && ValueConverters.FindGetter(source.ValueType, typeof(T), source.GetValue) is { } converted)
            return converted();
        return base.GetValue();
    }

    public override string ToString() => Node.WrittenInput(FieldName)?.ToString() ?? fallback?.ToString() ?? "none";
}
