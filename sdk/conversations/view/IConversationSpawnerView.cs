namespace Vantor.SDK;

/// <summary>Draws the speakers of each phrase.</summary>
public interface IConversationSpawnerView
{
    void Init(ConversationSpeaker[] speakers);

    /// <summary>Removes all speakers.</summary>
    void Deinit();
}
