namespace Vantor.SDK;

/// <summary>Draws one speaker.</summary>
public interface IConversationSpeakerView
{
    ConversationSpeaker Speaker { get; }
    bool IsActive { get; }
    SceneObject SceneObject { get; }

    /// <param name="reverted">Mirrors the picture.</param>
    void Init(ConversationSpeaker speaker, bool reverted);

    void Deinit();
}
