namespace Vantor.Engine;

/// <summary>Asks the view to show a question with the options that are available, and to call <paramref name="Choose"/> with one of them.</summary>
public sealed record ChoiceMessage(IDialogueActor? Actor, Statement Question, IReadOnlyList<DialogueOption> Options, Action<DialogueOption> Choose);
