namespace Vantor.SDK;

/// <summary>Marks a saved component that exists only where designers put it; the player does not make it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class PlayerStoredOptionalAttribute : Attribute;
