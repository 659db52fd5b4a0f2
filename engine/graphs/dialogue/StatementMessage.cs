namespace Vantor.Engine;

/// <summary>Asks the view to show a text and to call <paramref name="Finish"/> when the player goes on. Without a text the view only waits.</summary>
public sealed record StatementMessage(IDialogueActor? Actor, Statement Statement, Action Finish);
