namespace Vantor.Game;

/// <summary>Whether the player sees a reward before it is paid. Windows show `None` and `Normal`.</summary>
public enum QuestRewardVisibility : byte
{
    None = 0,
    Normal = 1,
    Hidden = 2,
    Mystery = 3,
}
