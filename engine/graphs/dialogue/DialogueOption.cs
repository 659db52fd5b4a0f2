namespace Vantor.Engine;

/// <summary>One option of a <see cref="ChoiceNode"/>.</summary>
public sealed class DialogueOption
{
    public Statement text = new();

    [Description("the option is offered when all hold; some also give it a price")]
    public List<GraphCondition> conditions = [];

    [Description("names the option's video or payment")]
    public string tag = "";

    /// <summary>True when the player has chosen it before, in any run of this copy of the tree.</summary>
    public bool WasChosen { get; internal set; }
}
