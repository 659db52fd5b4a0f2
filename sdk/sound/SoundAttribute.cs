namespace Vantor.SDK;

/// <summary>Marks a field that holds the name of a <see cref="Sound"/>, or nothing. Names that no sound has are found by the content check.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class SoundAttribute : Attribute;
