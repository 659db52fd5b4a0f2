namespace Vantor.SDK;

/// <summary>Marks a field that holds the name of a <see cref="Sound"/> or is empty. The content check reports unknown names.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class SoundAttribute : Attribute;
