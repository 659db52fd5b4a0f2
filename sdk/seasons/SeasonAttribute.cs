namespace Vantor.SDK;

/// <summary>Marks a text field that holds the name of a season.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SeasonAttribute : Attribute;
