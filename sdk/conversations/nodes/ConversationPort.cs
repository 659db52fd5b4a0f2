namespace Vantor.SDK;

/// <summary>The value type of the ports along which a talk moves.</summary>
public class ConversationPort;
