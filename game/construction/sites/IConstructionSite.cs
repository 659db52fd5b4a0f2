namespace Vantor.Game;

/// <summary>Something that the player finishes by handing in items and waiting. Its <see cref="Process"/> does the work.</summary>
public interface IConstructionSite
{
    /// <summary>In seconds. With 0 or less it is finished at once.</summary>
    int BuildDuration { get; }

    List<Item> Price { get; }

    /// <summary>What was handed in, with one entry for each item.</summary>
    List<Item> DepositedItems { get; }

    List<Item> BuildRewards { get; }

    /// <summary>The key of its help text.</summary>
    string Description { get; }

    int NeededPlayerLevel { get; }
    bool AdditionalConditionsComplete { get; }

    /// <summary>Whether it was finished at least once.</summary>
    bool Repaired { get; }

    /// <summary>The second of the clock at which the timer ends, or 0.</summary>
    long EndTime { get; }

    /// <summary>True from the start of the timer until the player has confirmed the end.</summary>
    bool UnderConstruction { get; }

    Sprite Icon { get; }

    /// <summary>The key of its name.</summary>
    string Title { get; }

    IConstructionProcess Process { get; }

    /// <summary>Null while it has no view.</summary>
    SceneObject ViewSceneObject { get; }

    bool CanBuildMore { get; }
    bool IsUpgradeable { get; }

    /// <summary>0 before it is finished, then 1 and one more for each upgrade.</summary>
    int GetBuildingLevel();
}
