namespace Vantor.SDK;

/// <summary>Marks a field that holds one of the names of <see cref="CharacterPrefabs.GetNamesWithNull"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CharacterPrefabAttribute : Attribute;
