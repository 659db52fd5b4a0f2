namespace Vantor.SDK;

/// <summary>A stage as its list sees it.</summary>
public interface ITutorialStage
{
    bool IsComplete { get; }

    /// <summary>How many actions it asks of the player.</summary>
    int GetCost();
}
