namespace Vantor.SDK;

/// <summary>An actor that can be placed and hidden.</summary>
public interface IDialogueActorWithPosition : IDialogueActor
{
    IDialogueActorPosition Position { get; set; }
    bool IsVisible { get; set; }
}
