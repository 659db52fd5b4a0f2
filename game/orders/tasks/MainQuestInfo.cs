namespace Vantor.Game;

/// <summary>A main order together with its owner.</summary>
public readonly record struct MainQuestInfo(ITaskUserEx TaskUser, QuestInfo MainQuest);
