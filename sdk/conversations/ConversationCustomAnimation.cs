namespace Vantor.SDK;

/// <summary>The animation that a character loops while a phrase is shown.</summary>
public class ConversationCustomAnimation
{
    public EntityData speaker;
    public string animation = "";
}
