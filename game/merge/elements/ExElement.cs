namespace Vantor.Game;

public static class ExElement
{
    /// <summary>The current state of a piece if it is of that class, or else null.</summary>
    public static T StateAs<T>(this IElement element) where T : MergeElementState => (element as StateMergeElement)?.Machine.CurrentState as T;

    /// <summary>The first state in which a piece gives other pieces, current or not. Null when it is no source.</summary>
    public static ToolBoxState FindToolBox(this IElement element) => (element as StateMergeElement)?.Machine.States.FirstOfType<ToolBoxState>();

    /// <summary>The piece inside a bubble, or else the piece itself.</summary>
    public static IElement Unwrapped(this IElement element) => element is BubbleElement { ParentElement: { } content } ? content : element;
}
