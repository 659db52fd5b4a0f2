namespace Vantor.Engine;

/// <summary>A port that works out its value whenever an input reads it.</summary>
public sealed class ValueOutput<T>(string name, Func<T?> getter) : Port(name, PortDirection.Output, typeof(T), false)
{
    public override object? GetValue() => getter();
}
