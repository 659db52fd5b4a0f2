namespace Vantor.Engine;

/// <summary>Places children side by side, from left to right.</summary>
public sealed class RowLayout : StackLayout
{
    protected override int StackAxis => 0;
}
