namespace Vantor.SDK;

/// <summary>The window with all quests of the player. Its views bind to a <see cref="UIActiveQuestList"/>.</summary>
public class UIQuestListWindow : WindowBase;
