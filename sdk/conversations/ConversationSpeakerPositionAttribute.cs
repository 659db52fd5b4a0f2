namespace Vantor.SDK;

/// <summary>Marks a field that holds one of the positions of the <see cref="ConversationDatabase"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ConversationSpeakerPositionAttribute : Attribute;
