namespace Vantor.Engine;

/// <summary>Shows dialogue trees to the player.</summary>
public interface IDialogueView
{
    /// <summary>Prepares for a tree that starts. False refuses it, and the tree stops with failure.</summary>
    bool Begin(DialogueTree tree);

    /// <summary>Makes an actor look as its state says.</summary>
    void Apply(IDialogueActor actor, ActorState state);

    /// <summary>Handles a <see cref="StatementMessage"/>, a <see cref="ChoiceMessage"/> or any other message of a node.</summary>
    void Receive(DialogueNode sender, object message);

    /// <summary>Cleans up after a tree that <see cref="Begin"/> accepted.</summary>
    void End(DialogueTree tree);
}
