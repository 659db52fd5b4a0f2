namespace Vantor.Game;

/// <summary>The kit's stage under the game's name. Scripts may name either.</summary>
public class TutorialActionJobComplete : SDK.Quests.Entities.TutorialActionJobComplete;
