namespace Vantor.SDK;

/// <summary>Marks state that belongs to one entity, not to its type.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class DataLocalAttribute : Attribute;

/// <summary>Marks something that hides entities.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class HideEntitiesAttribute : Attribute;

/// <summary>Marks an entity class that stays the same in a friend's game.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EntityFriendKeepBehaviourAttribute : Attribute;

/// <summary>Marks an entity class that another one replaces in a friend's game.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class EntityFriendsSwitchBehaviourAttribute(Type targetBahviour) : Attribute
{
    public readonly Type TargetBahviour = targetBahviour;
}
