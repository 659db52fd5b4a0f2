namespace Vantor.SDK;

/// <summary>A named argument; all places that use the name share one node.</summary>
public class Parameter(string name) : Number(0)
{
    public string Name { get; } = name;

    public new double Value
    {
        get => base.Value;
        set => base.Value = value;
    }
}
