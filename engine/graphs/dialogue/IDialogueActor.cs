namespace Vantor.Engine;

/// <summary>Somebody who speaks in a dialogue tree.</summary>
public interface IDialogueActor
{
    /// <summary>The key of the name that the player reads.</summary>
    string ActorName { get; }

    Texture? portrait { get; }
    Sprite? portraitSprite { get; }
    Color dialogueColor { get; }
    Transform Transform { get; }
}
