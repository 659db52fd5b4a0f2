namespace Vantor.SDK;

/// <summary>The texts of this field are keys of <see cref="RewardController"/>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RewardFlagAttribute : Attribute;
