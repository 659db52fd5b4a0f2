namespace Vantor.Engine;

/// <summary>Hands the flow on through "True" or "False". The exit that the row does not name leads to the next row.</summary>
public sealed class ConditionNode : FlowNode
{
    public GraphCondition? Condition;

    public override string name => Condition?.GetType().Name ?? "Condition";

    protected override void RegisterPorts()
    {
        var onTrue = FlowOutput("True");
        var onFalse = FlowOutput("False");
        FlowInput("In", flow => (Condition?.Evaluate() != false ? onTrue : onFalse).Call(flow));
    }
}
