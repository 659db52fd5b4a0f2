namespace Vantor.Game;

/// <summary>Marks a list of pet states.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class PetStateAttribute : Attribute;
