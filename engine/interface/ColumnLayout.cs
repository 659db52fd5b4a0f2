namespace Vantor.Engine;

/// <summary>Places children below each other, from top to bottom.</summary>
public sealed class ColumnLayout : StackLayout
{
    protected override int StackAxis => 1;
}
