namespace Vantor.SDK;

/// <summary>True for an option that the player has chosen before, and outside a choice.</summary>
public class ChoiceMade : GraphCondition
{
    internal static bool WasChosen(Graph graph) => graph is not DialogueTree { CurrentNode: ChoiceNode choice } || choice.WasChosen();

    protected override bool Check() => WasChosen(Graph);
}
