namespace Vantor.Engine;

/// <summary>A node that starts flows by itself.</summary>
public abstract class FlowEventNode : FlowNode
{
    /// <summary>Whether it may still start a flow. A graph in which no node runs or listens has run out.</summary>
    public virtual bool IsListening => true;
}
