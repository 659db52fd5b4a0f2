namespace Vantor.Game;

/// <summary>How a construction site looks on the map.</summary>
public class ViewSettings
{
    public List<StateSettings> states = [];

    [Description("the effect that is played when it is finished")]
    public string completeEffect = "Confetti";

    public string bubbleGroupName = "ConstructionBubbles";

    /// <summary>Returns null when the state has no entry.</summary>
    public StateSettings Find(ConstructionState state) => states.Find(entry => entry.State == state);
}
