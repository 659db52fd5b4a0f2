namespace Vantor.SDK;

public enum QuestHintState : byte
{
    /// <summary>The quest runs, and a goal is open.</summary>
    Active = 0,

    /// <summary>The quest runs, and its goals are met.</summary>
    Completed = 1,

    /// <summary>The quest was begun in another scene.</summary>
    Inactive = 2,

    /// <summary>The quest waits until the player accepts it or hears its giver.</summary>
    Pending = 3,
}
