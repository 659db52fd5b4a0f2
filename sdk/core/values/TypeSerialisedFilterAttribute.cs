/*
 * Records on a field a type and three flags, fixed at construction and false when left out; it
 * does no filtering itself.
 */
namespace Vantor.SDK;

/// <summary>Which classes a <see cref="TypeSerialized"/> field is meant for.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class TypeSerialisedFilterAttribute(Type filterType, bool includeBase = false, bool includeAbstract = false, bool flat = false)
    : Attribute
{
    public Type FilterType { get; } = filterType;
    public bool IncludeBase { get; } = includeBase;
    public bool IncludeAbstract { get; } = includeAbstract;
    public bool Flat { get; } = flat;
}
