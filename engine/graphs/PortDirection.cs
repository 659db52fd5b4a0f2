namespace Vantor.Engine;

/// <summary>Whether a port takes a flow or value, or gives one.</summary>
public enum PortDirection
{
    Input,
    Output,
}
